/*
 * Draws a carousel with a row of dots and a single button. The slides, the dots and the button
 * share one store, whose index says which picture is current. Each tap moves on by one; on the
 * last picture it stores that the first visit is over and then opens the login page.
 */
import { container } from '../../core/Container';
import { isFirstVisit } from '../../core/customer';
import { pushRoute } from '../../core/navigation/navigation';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { Carousel } from '../../widgets/carousel/Carousel';
import { CarouselStore } from '../../widgets/carousel/CarouselStore';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { useSingleRun } from '../../widgets/useSingleRun';
import { useStore } from '../../widgets/useStore';
import styles from './OnboardingPage.module.css';

/** Squares of the scenes that the welcome page has shown: no other files need to come. */
const IMAGES = [
  'market.svg#svgView(viewBox(96,330,590,590))',
  'baobab.svg#svgView(viewBox(120,480,540,540))',
  'meerkats.svg#svgView(viewBox(20,390,690,690))',
];

/** Three pictures for whoever is new; at their end it is remembered that they have been seen. */
export function OnboardingPage() {
  const pages = useStore(() => new CarouselStore(IMAGES.length, false));
  const { run } = useSingleRun(async () => {
    // With three images the index runs from 0 to 2: a tap at 0 or 1 moves on, and at 2 it leaves
    // the page.
    if (pages.index.value < IMAGES.length - 1) return pages.moveBy(1);
    // Waited for, so the login page opens only after the mark has been stored.
    await container.get(StoreData).keepForCustomer(isFirstVisit.as(false));
    void pushRoute('/login');
  });
  return (
    <main class={styles.page}>
      <Carousel
        store={pages}
        slides={IMAGES.map(drawSlide)}
        motion="300ms cubic-bezier(0.25, 0.1, 0.25, 1)"
      />
      <footer class={styles.footer}>
        {IMAGES.map((image, index) => (
          <span key={image} class={styles.dot} data-current={index === pages.index.value} />
        ))}
        <button type="button" class={styles.next} aria-label={translate('ONBOARDING.NEXT')} onClick={run}>
          <AppIcon name="forward" size={24} />
        </button>
      </footer>
    </main>
  );
}

/**
 * The part after `#` in the name makes the browser show one square of a larger drawing:
 * `viewBox(96,330,590,590)` is 590 units wide and high, with its corner at 96, 330.
 */
function drawSlide(image: string) {
  return (
    <section class={styles.slide}>
      <img src={`/assets/v1/svg/${image}`} alt="" draggable={false} />
      <p>{translate('ONBOARDING.CONTENT')}</p>
    </section>
  );
}
