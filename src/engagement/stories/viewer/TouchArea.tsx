import { translate } from '../../../core/translations/translate';
import { useLongPress } from '../../../widgets/useLongPress';
import type { StoryPlayback } from './StoryPlayback';
import styles from './TouchArea.module.css';

/** A tap goes on, or back on the left; a finger that stays holds the story. */
export function TouchArea({ playback }: { playback: StoryPlayback }) {
  const hold = () => {
    playback.isHeld.value = true;
  };
  const release = () => {
    playback.isHeld.value = false;
  };
  const onlyHold = () => {};
  const previous = useLongPress(onlyHold, () => playback.previous());
  const next = useLongPress(onlyHold, () => playback.next());
  return (
    <div
      class={styles.area}
      onPointerDown={hold}
      onPointerUp={release}
      onPointerCancel={release}
      onPointerLeave={release}
    >
      <button
        type="button"
        class={styles.previous}
        aria-label={translate('STORIES.PREVIOUS')}
        {...previous}
      />
      <button type="button" class={styles.next} aria-label={translate('STORIES.NEXT')} {...next} />
    </div>
  );
}
