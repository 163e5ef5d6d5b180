import styles from './CarouselDots.module.css';
import type { CarouselStore } from './CarouselStore';

interface CarouselDotsProps {
  store: CarouselStore;
  /** What each dot leads to, for those who can't see the slides. */
  labels: readonly string[];
  /** Which slide each dot stands for, where some stand for none: -1. */
  slides?: readonly number[];
}

/** One dot a slide; a tap leads there. */
export function CarouselDots({ store, labels, slides = labels.map((_, index) => index) }: CarouselDotsProps) {
  return (
    <div class={styles.dots}>
      {labels.map((label, index) => (
        <button
          key={label}
          type="button"
          class={styles.dot}
          aria-label={label}
          aria-current={slides[index] === store.index.value}
          disabled={slides[index] === -1}
          onClick={() => store.animateCarouselToItem(slides[index]!)}
        />
      ))}
    </div>
  );
}
