import { useEffect, useState } from 'preact/hooks';
import { container } from '../../../../core/Container';
import { debugLog } from '../../../../core/debugLog';
import { RecordingButton } from '../../../../widgets/audio/AudioPlayButton';
import { Recording } from '../../../../widgets/audio/Recording';
import { useStore } from '../../../../widgets/useStore';
import { Spinner } from '../../../../widgets/wait/Spinner';
import { AdFiles } from '../../../ads/AdFiles';
import type { MediaProps } from './MediaProps';
import styles from './media.module.css';
import { mediaOf } from './mediaOf';

/** A sound, with the words that belong to it. */
export function StoryAudioPlayer(props: MediaProps) {
  const { slide, onState } = props;
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    const fetching = container.get(AdFiles).cacheAdFile(mediaOf(slide));
    fetching.then(setAddress, (error) => {
      debugLog('The sound of a story could not be fetched', error);
      onState('failed');
    });
  }, []);
  return (
    <div class={styles.sound}>
      {address ? <Sound {...props} address={address} /> : <Spinner size={48} />}
      <strong>{slide.caption}</strong>
    </div>
  );
}

function Sound({ address, isPlaying, onState, onLength }: MediaProps & { address: string }) {
  const recording = useStore(() => new Recording(address));
  const duration = recording.duration.value;
  useEffect(() => {
    if (duration) onLength(duration);
    if (duration !== undefined) onState(duration === null ? 'failed' : 'ready');
  }, [duration]);
  useEffect(() => {
    if (isPlaying) recording.play();
    else recording.pause();
  }, [recording, isPlaying]);
  return <RecordingButton recording={recording} />;
}
