import { useEffect, useRef, useState } from 'preact/hooks';
import { trackScreen } from '../../backend/tracking';
import { openRoute } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { Carousel } from '../../widgets/carousel/Carousel';
import { CarouselDots } from '../../widgets/carousel/CarouselDots';
import { CarouselStore } from '../../widgets/carousel/CarouselStore';
import { ActionButton } from '../../widgets/sheets/ActionButton';
import { useLaterTry } from '../../widgets/stack/useLaterTry';
import { useStore } from '../../widgets/useStore';
import styles from './WelcomePage.module.css';

interface WelcomeSlide {
  image: string;
  text: string;
  title: string;
}

const SLIDES: readonly WelcomeSlide[] = [
  { image: 'market.svg', text: 'SLIDE_CORVANE_MONEY_INTRO', title: 'ZMY_TITLE' },
  { image: 'baobab.svg', text: 'SLIDE_CORVANE_INTRO', title: 'CORVANE_TITLE' },
  { image: 'concert.svg', text: 'SLIDE_TICKET_INTRO', title: 'TICKET_TITLE' },
  { image: 'meerkats.svg', text: 'SLIDE_STATUS_INTRO', title: 'STATUS_TITLE' },
];

/** The first thing that anybody sees of the app. */
export function WelcomePage() {
  const carousel = useStore(() => new CarouselStore(SLIDES.length, true));
  // Only what is seen, and the next one when that is here: whoever signs in at once doesn't pay for the rest.
  const [ahead, setAhead] = useState(0);
  const seen = useRef(0);
  seen.current = Math.max(seen.current, carousel.index.value);
  useEffect(() => trackScreen('welcome', 'WelcomePage'), []);
  return (
    <main class={styles.page}>
      <Carousel
        store={carousel}
        slides={SLIDES.map((slide, index) => (
          <Slide
            key={slide.image}
            {...slide}
            isPainted={index <= seen.current + ahead}
            onPainted={() => setAhead(1)}
          />
        ))}
        playEveryMs={4000}
        motion="800ms cubic-bezier(0.4, 0, 0.2, 1)"
      />
      <footer class={styles.footer}>
        <CarouselDots store={carousel} />
        <div class={styles.login}>
          <ActionButton
            label={translate('WELCOME_PAGE.CONNECTION')}
            onTap={() => openRoute('/login')}
            filled
            isLarge
          />
        </div>
      </footer>
    </main>
  );
}

interface SlideProps extends WelcomeSlide {
  isPainted: boolean;
  onPainted: () => void;
}

function Slide({ image, text, title, isPainted, onPainted }: SlideProps) {
  const [hasFailed, setFailed] = useState(false);
  useLaterTry(hasFailed, () => setFailed(false));
  const goOnWithout = () => {
    setFailed(true);
    onPainted();
  };
  return (
    <section class={styles.slide}>
      <div class={styles.picture}>
        {isPainted && !hasFailed && (
          <img
            src={`/assets/v1/svg/${image}`}
            alt=""
            draggable={false}
            onLoad={onPainted}
            onError={goOnWithout}
          />
        )}
      </div>
      <h1>{translate(`WELCOME_PAGE.${title}`)}</h1>
      <p>{translate(`WELCOME_PAGE.${text}`)}</p>
    </section>
  );
}
