import type { RefObject } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import { enterFullScreen, isFullScreen, leaveFullScreen } from '../../platform/fullScreen';
import { Slider } from '../fields/Slider';
import { HeaderBackButton } from '../frames/HeaderBackButton';
import { HeaderButton } from '../frames/HeaderButton';
import { formatPlayerTime } from './formatPlayerTime';
import styles from './VideoControls.module.css';
import type { VideoPlayer } from './VideoPlayer';

interface VideoControlsProps {
  player: VideoPlayer;
  /** What fills the phone. */
  box: RefObject<HTMLElement | null>;
  isLive?: boolean;
  embedded?: boolean;
  title?: string;
  description?: string;
  /** The film has become larger or smaller. */
  onResize: () => void;
}

export function VideoControls(props: VideoControlsProps) {
  const { player, box, isLive, embedded, title, description, onResize } = props;
  const isFull = useIsFullScreen();
  const { isPlaying, duration, position } = player.state.value;
  const total = Math.floor(duration) || 1;
  const current = isLive ? total : Math.min(Math.floor(position), total);

  async function resize(): Promise<void> {
    await (isFull ? leaveFullScreen() : enterFullScreen(box.current as HTMLElement));
    onResize();
  }

  return (
    <>
      {(isFull || !embedded) && (
        <div class={styles.top}>
          {embedded ? (
            <HeaderButton icon="back" label={translate('BACK')} onTap={resize} />
          ) : (
            <HeaderBackButton />
          )}
          <div>
            <p class={styles.title}>{title}</p>
            <p>{description}</p>
          </div>
        </div>
      )}
      <div class={styles.middle}>
        <HeaderButton
          icon={isPlaying ? 'pause' : 'play'}
          label={translate(isPlaying ? 'VIDEO.PAUSE' : 'VIDEO.PLAY')}
          onTap={() => player.toggle()}
        />
      </div>
      <div class={styles.bottom}>
        <Slider
          name={translate('VIDEO.POSITION')}
          min={0}
          max={total}
          value={current}
          disabled={isLive}
          onChange={(seconds) => player.seekTo(Math.floor(seconds))}
        />
        {isLive ? (
          <span class={styles.live}>{translate('VIDEO.LIVE')}</span>
        ) : (
          <span>{`${formatPlayerTime(current)}/${formatPlayerTime(total)}`}</span>
        )}
        <HeaderButton
          icon={isFull ? 'end-full-screen' : 'full-screen'}
          label={translate(isFull ? 'VIDEO.SMALLER' : 'VIDEO.FULL_SCREEN')}
          onTap={resize}
        />
      </div>
    </>
  );
}

/** The phone's back gesture ends it too. */
function useIsFullScreen(): boolean {
  const [isFull, setFull] = useState(isFullScreen);
  useEffect(() => {
    const tell = () => setFull(isFullScreen());
    document.addEventListener('fullscreenchange', tell);
    return () => document.removeEventListener('fullscreenchange', tell);
  }, []);
  return isFull;
}
