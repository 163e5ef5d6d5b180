import { useState } from 'preact/hooks';
import { Carousel } from '../../widgets/carousel/Carousel';
import { CarouselDots } from '../../widgets/carousel/CarouselDots';
import { CarouselStore } from '../../widgets/carousel/CarouselStore';
import { AppImage } from '../../widgets/images/AppImage';
import type { Ad } from './Ad';
import styles from './AdsCarousel.module.css';

/** `ads` may not change while it is shown: give it a new `key` then. */
export function AdsCarousel({ ads }: { ads: readonly Ad[] }) {
  const [store] = useState(() => new CarouselStore(ads.length, ads.length > 2));
  return (
    <section class={styles.ads}>
      <Carousel
        store={store}
        playEveryMs={ads.length > 1 ? 4000 : undefined}
        motion="800ms ease"
        slides={ads.map(({ id, title, image }) => (
          <AppImage key={id} source={image} alt={title} width="100%" height="100%" fit="cover" />
        ))}
      />
      {ads.length > 1 && (
        <div class={styles.dots}>
          <CarouselDots store={store} labels={ads.map(({ title }, index) => title || String(index + 1))} />
        </div>
      )}
    </section>
  );
}
