import { translate } from '../../core/translations/translate';
import styles from './CarouselDots.module.css';
import type { CarouselStore } from './CarouselStore';

interface CarouselDotsProps {
  store: CarouselStore;
  /** Which slide each dot stands for, where some stand for none: -1. All in their order, when absent. */
  slides?: readonly number[];
}

/** One dot a slide; a tap leads there. */
export function CarouselDots({ store, slides = [...Array(store.length).keys()] }: CarouselDotsProps) {
  return (
    <div class={styles.dots}>
      {slides.map((slide, index) => (
        <button
          key={index}
          type="button"
          class={styles.dot}
          aria-label={translate('SLIDE_OF', { params: { x: index + 1, count: slides.length } })}
          aria-current={slide === store.index.value}
          disabled={slide === -1}
          onClick={() => store.animateCarouselToItem(slide)}
        />
      ))}
    </div>
  );
}
