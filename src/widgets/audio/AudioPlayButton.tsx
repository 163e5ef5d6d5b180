import { translate } from '../../core/translations/translate';
import { AppIcon } from '../icons/AppIcon';
import { useStore } from '../useStore';
import { Spinner } from '../wait/Spinner';
import styles from './AudioPlayButton.module.css';
import { Recording } from './Recording';
import { remainingTime } from './remainingTime';

/** Plays a sound and shows how much is left of it. For another `source` give it another `key`. */
export function AudioPlayButton({ source }: { source: string }) {
  const recording = useStore(() => new Recording(source));
  return <RecordingButton recording={recording} />;
}

/** For whoever starts and stops the sound as well. */
export function RecordingButton({ recording }: { recording: Recording }) {
  const duration = recording.duration.value;
  const position = recording.position.value;
  const isPlaying = recording.isPlaying.value;
  if (duration === undefined) {
    return (
      <span class={styles.button}>
        <Spinner />
      </span>
    );
  }
  return (
    <button
      type="button"
      class={styles.button}
      aria-label={translate(isPlaying ? 'AUDIO.PAUSE' : 'AUDIO.PLAY')}
      disabled={duration === null}
      onClick={() => recording.toggle()}
    >
      <svg class={styles.ring} viewBox="0 0 44 44" aria-hidden="true">
        <circle cx="22" cy="22" r="20" />
        <circle
          cx="22"
          cy="22"
          r="20"
          pathLength="1"
          stroke-dasharray={`${duration ? Math.min(position / duration, 1) : 0} 1`}
        />
      </svg>
      {isPlaying && duration ? remainingTime(duration - position) : <AppIcon name="play" />}
    </button>
  );
}
