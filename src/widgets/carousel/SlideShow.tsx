import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { Carousel } from './Carousel';
import { CarouselDots } from './CarouselDots';
import { CarouselStore } from './CarouselStore';
import styles from './SlideShow.module.css';

interface Slide {
  title?: string;
  /** A slide without any keeps its dot, which leads nowhere. */
  content?: ComponentChildren;
}

/** Promotes one thing after the other. `slides` may not change while it is shown: give it a new `key` then. */
export function SlideShow({ slides }: { slides: readonly Slide[] }) {
  const shown = slides.filter(({ content }) => content);
  const [store] = useState(() => new CarouselStore(shown.length, shown.length > 2));
  const hasSeveral = shown.length > 1;
  return (
    <section class={styles.show}>
      <Carousel
        store={store}
        playEveryMs={hasSeveral ? 4000 : undefined}
        motion="800ms ease"
        slides={shown.map(({ content }) => content)}
      />
      {hasSeveral && (
        <div class={styles.dots}>
          <CarouselDots
            store={store}
            labels={slides.map(({ title }, index) => title || String(index + 1))}
            slides={slides.map((slide) => shown.indexOf(slide))}
          />
        </div>
      )}
    </section>
  );
}
