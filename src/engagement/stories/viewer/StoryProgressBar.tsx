import type { StoryItem } from '../StoryItem';
import type { StoryPlayback } from './StoryPlayback';
import styles from './StoryProgressBar.module.css';
import { secondsOf } from './secondsOf';

interface StoryProgressBarProps {
  slides: readonly StoryItem[];
  playback: StoryPlayback;
}

/** One line a slide. The one that fills up is the story's clock: at its end the next slide comes. */
export function StoryProgressBar({ slides, playback }: StoryProgressBarProps) {
  const { position, start } = playback.shown.value;
  return (
    <div class={styles.lines} style={{ gap: `${gapOf(slides.length)}px` }} aria-hidden="true">
      {slides.map((slide, place) => (
        <span key={slide.id} class={styles.line}>
          {place < position && <span class={styles.full} />}
          {place === position && (
            <span
              key={start}
              class={styles.filling}
              style={{
                animationDuration: `${secondsOf(slide, playback.length.value)}s`,
                animationPlayState: playback.isMoving.value ? 'running' : 'paused',
              }}
              onAnimationEnd={() => playback.next()}
            />
          )}
        </span>
      ))}
    </div>
  );
}

/** In pixels. */
function gapOf(slides: number): number {
  if (slides < 11) return 4;
  return slides < 16 ? 3 : 2;
}
