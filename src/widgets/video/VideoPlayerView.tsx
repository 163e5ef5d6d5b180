import type { ComponentChildren } from 'preact';
import { useEffect, useRef, useState } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import { enterFullScreen } from '../../platform/fullScreen';
import { keepAwake } from '../../platform/keepAwake';
import { cssLength } from '../cssLength';
import { HeaderBackButton } from '../frames/HeaderBackButton';
import { useInSight } from '../stack/useInSight';
import { useStore } from '../useStore';
import { Spinner } from '../wait/Spinner';
import { VideoControls } from './VideoControls';
import { VideoPlayer, type VideoSource, type VideoState } from './VideoPlayer';
import styles from './VideoPlayerView.module.css';

export interface VideoPlayerProps extends VideoSource {
  /** Whether anything but the film may be shown. */
  controls?: boolean;
  autoPlay?: boolean;
  width?: number;
  height?: number;
  title?: string;
  description?: string;
  /** Begins as large as the phone, held sideways. */
  fullScreen?: boolean;
  /** Lies in a page, which has its own way back. */
  embedded?: boolean;
  onCreated?: (player: VideoPlayer) => void;
  /** Draws in place of our controls. */
  controlsBuilder?: (state: VideoState) => ComponentChildren;
}

/** For another `url` give it another `key`. */
export function VideoPlayerView(props: VideoPlayerProps) {
  const { controls, autoPlay, width, height, embedded, onCreated, controlsBuilder } = props;
  const box = useRef<HTMLDivElement>(null);
  const picture = useRef<HTMLButtonElement>(null);
  const player = useStore(() => new VideoPlayer(props));
  const [isTouched, setTouched] = useState(true);
  const isInSight = useInSight();
  const { isLoading, isWaiting, hasEnded, hasFailed } = player.state.value;

  useEffect(keepAwake, []);
  useEffect(() => {
    picture.current?.append(player.element);
    onCreated?.(player);
    // The panel that has the focus lies beneath the full screen, where the browser takes it away.
    if (props.fullScreen) {
      void enterFullScreen(box.current as HTMLElement).then(() => picture.current?.focus());
    }
    if (autoPlay) void player.play();
  }, []);
  useEffect(() => {
    if (hasEnded) setTouched(true);
  }, [hasEnded]);
  useEffect(() => {
    if (isInSight) player.wake();
    else player.rest();
  }, [isInSight]);

  return (
    <div ref={box} class={styles.box} style={{ width: cssLength(width), height: cssLength(height) }}>
      <button
        ref={picture}
        type="button"
        class={styles.picture}
        aria-label={translate('VIDEO.CONTROLS')}
        aria-expanded={isTouched}
        onClick={() => setTouched(!isTouched)}
      />
      {hasFailed && (
        <div class={styles.problem} role="alert">
          {!embedded && <HeaderBackButton />}
          <p>{translate('VIDEO_PLAYING_ERROR')}</p>
        </div>
      )}
      {(isLoading || isWaiting) && !hasFailed && (
        <div class={styles.wait}>
          <Spinner size={60} color="#ffffff" />
        </div>
      )}
      {!isLoading && !hasFailed && isTouched && controls && (
        <div class={styles.controls}>
          {controlsBuilder ? (
            controlsBuilder(player.state.value)
          ) : (
            <VideoControls {...props} player={player} box={box} onResize={() => setTouched(false)} />
          )}
        </div>
      )}
    </div>
  );
}
