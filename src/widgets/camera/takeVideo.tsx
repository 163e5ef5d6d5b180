import { useEffect, useRef, useState } from 'preact/hooks';
import type { Layer } from '../../core/navigation/PageStack';
import { translate } from '../../core/translations/translate';
import { recordVideo, type VideoRecording } from '../../platform/recordVideo';
import { useObjectUrl } from '../images/useObjectUrl';
import { formatPlayerTime } from '../video/formatPlayerTime';
import { VideoPlayerView } from '../video/VideoPlayerView';
import { CameraPanel, openCameraPanel } from './CameraPanel';
import { CameraVerdict } from './CameraVerdict';
import { CameraView } from './CameraView';
import { Shutter } from './Shutter';
import styles from './takeVideo.module.css';

export interface VideoWish {
  /** What to film. */
  hint: string;
  /** In seconds. */
  maxDuration?: number;
}

/** Films without leaving the app, for the reason that `takePicture` tells. */
export function takeVideo(wish: VideoWish): Promise<File | undefined> {
  return openCameraPanel<File>((layer) => <VideoCamera {...wish} layer={layer} />);
}

function VideoCamera({ hint, maxDuration, layer }: VideoWish & { layer: Layer<File> }) {
  const video = useRef<HTMLVideoElement>(null);
  const [isReady, setReady] = useState(false);
  const [recording, setRecording] = useState<VideoRecording>();
  const [film, setFilm] = useState<File>();

  function record(): void {
    const started = recordVideo(video.current as HTMLVideoElement);
    setRecording(started);
    void started.film.then((recorded) => {
      setRecording(undefined);
      setFilm(recorded);
    });
  }

  if (film) {
    return (
      <CameraVerdict
        question={translate('CAMERA.IS_FILM_GOOD')}
        onClose={() => layer.close()}
        onAgain={() => setFilm(undefined)}
        onUse={() => layer.close(film)}
      >
        <Film file={film} />
      </CameraVerdict>
    );
  }
  return (
    <CameraPanel
      hint={hint}
      onClose={() => layer.close()}
      buttons={
        <>
          <span />
          <Shutter
            takes={recording ? 'stop' : 'film'}
            label={translate(recording ? 'CAMERA.STOP' : 'CAMERA.RECORD')}
            isReady={isReady}
            onTap={recording ? recording.stop : record}
          />
          {recording && <Clock maxDuration={maxDuration} onEnd={recording.stop} />}
        </>
      }
    >
      <CameraView video={video} side="environment" withSound onReady={() => setReady(true)} />
    </CameraPanel>
  );
}

function Clock({ maxDuration, onEnd }: { maxDuration?: number; onEnd: () => void }) {
  const [seconds, setSeconds] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => setSeconds((now) => now + 1), 1000);
    return () => clearInterval(timer);
  }, []);
  useEffect(() => {
    if (maxDuration && seconds >= maxDuration) onEnd();
  }, [seconds]);
  return <span class={styles.clock}>{formatPlayerTime(seconds)}</span>;
}

function Film({ file }: { file: File }) {
  const address = useObjectUrl(file);
  return address ? <VideoPlayerView url={address} controls embedded /> : null;
}
