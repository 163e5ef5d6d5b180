import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { Carousel } from './Carousel';
import { CarouselDots } from './CarouselDots';
import { CarouselStore } from './CarouselStore';
import styles from './SlideShow.module.css';

/**
 * Promotes one thing after the other. `slides` may not change while it is shown: give it a new `key` then. An empty one
 * keeps its dot, which leads nowhere.
 */
export function SlideShow({ slides }: { slides: readonly ComponentChildren[] }) {
  const shown = slides.filter(Boolean);
  const [store] = useState(() => new CarouselStore(shown.length, shown.length > 2));
  const hasSeveral = shown.length > 1;
  return (
    <section
      class={styles.show}
      onFocusIn={() => {
        store.isInUse.value = true;
      }}
      onFocusOut={() => {
        store.isInUse.value = false;
      }}
    >
      <Carousel
        store={store}
        playEveryMs={hasSeveral ? 4000 : undefined}
        motion="800ms ease"
        slides={shown}
      />
      {hasSeveral && (
        <div class={styles.dots}>
          <CarouselDots store={store} slides={slides.map((slide) => shown.indexOf(slide))} />
        </div>
      )}
    </section>
  );
}
