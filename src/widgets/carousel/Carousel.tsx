import type { ComponentChildren, TargetedPointerEvent } from 'preact';
import { useEffect, useRef, useState } from 'preact/hooks';
import styles from './Carousel.module.css';
import type { CarouselStore } from './CarouselStore';

interface CarouselProps {
  store: CarouselStore;
  slides: readonly ComponentChildren[];
  /** Moves on by itself after this time, unless the customer prefers things to stand still. */
  playEveryMs?: number;
  /** How a slide moves, as a style sheet writes it. */
  motion?: string;
}

interface Swipe {
  from: number;
  by: number;
}

/** The part of its width by which a slide must be pulled to give way to the next. */
const ENOUGH = 0.18;

/** Slides that a finger can push, one at a time. */
export function Carousel({ store, slides, playEveryMs, motion = '300ms ease' }: CarouselProps) {
  const place = useRef<HTMLDivElement>(null);
  const [swipe, setSwipe] = useState<Swipe | null>(null);
  const isHeld = swipe !== null;
  const isStill = isHeld || store.isInUse.value;
  const { step } = store;

  useEffect(() => {
    if (!playEveryMs || isStill || matchMedia('(prefers-reduced-motion: reduce)').matches) return undefined;
    const timer = setInterval(() => {
      // Beneath another page it would only fetch pictures that nobody sees.
      if (!place.current?.closest('[hidden]')) store.playOn();
    }, playEveryMs);
    return () => clearInterval(timer);
  }, [store, playEveryMs, isStill, step]);

  // Browsers fetch no picture that is clipped away: the next one would come into sight as an empty box.
  useEffect(() => {
    const track = place.current?.firstElementChild;
    const next = track?.children[(store.index.peek() + 1) % slides.length];
    for (const picture of next?.querySelectorAll('img') ?? []) picture.loading = 'eager';
  }, [store, step]);

  const release = ({ currentTarget }: TargetedPointerEvent<HTMLElement>) => {
    if (swipe && Math.abs(swipe.by) > currentTarget.clientWidth * ENOUGH) store.moveBy(-Math.sign(swipe.by));
    setSwipe(null);
  };

  return (
    <div
      ref={place}
      class={styles.window}
      onPointerDown={({ clientX }) => setSwipe({ from: clientX, by: 0 })}
      onPointerMove={({ clientX }) => swipe && setSwipe({ ...swipe, by: clientX - swipe.from })}
      onPointerUp={release}
      onPointerCancel={() => setSwipe(null)}
      onPointerLeave={release}
    >
      <div
        class={styles.track}
        data-held={isHeld}
        style={{
          transform: `translateX(calc(${-100 * step}% + ${swipe?.by ?? 0}px))`,
          '--slide-motion': motion,
        }}
      >
        {slides.map((slide, index) => (
          <div
            key={index}
            class={styles.slide}
            style={{ left: `${100 * store.placeOf(index)}%` }}
            inert={index !== store.index.value}
          >
            {slide}
          </div>
        ))}
      </div>
    </div>
  );
}
