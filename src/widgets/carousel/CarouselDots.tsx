import styles from './CarouselDots.module.css';
import type { CarouselStore } from './CarouselStore';

interface CarouselDotsProps {
  store: CarouselStore;
  /** What each dot leads to, for those who can't see the slides. */
  labels: readonly string[];
}

/** One dot a slide; a tap leads there. */
export function CarouselDots({ store, labels }: CarouselDotsProps) {
  return (
    <div class={styles.dots}>
      {labels.map((label, index) => (
        <button
          key={label}
          type="button"
          class={styles.dot}
          aria-label={label}
          aria-current={index === store.index.value}
          onClick={() => store.animateCarouselToItem(index)}
        />
      ))}
    </div>
  );
}
