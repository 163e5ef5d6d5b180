import type { RefObject } from 'preact';
import { useEffect, useRef } from 'preact/hooks';

/** The next page is on its way before the customer has to wait for it. */
const AHEAD_PX = 300;

/** Tells when the customer scrolls to an element's end, whether the element scrolls itself or the page around it does. */
export function useScrollEnd(
  element: RefObject<HTMLElement | null>,
  onEnd: (() => unknown) | undefined,
): void {
  const latest = useRef(onEnd);
  latest.current = onEnd;
  const isWanted = onEnd !== undefined;
  useEffect(() => {
    const list = element.current;
    const scroller = list && isWanted && findScroller(list);
    if (!scroller) return;
    const look = () => {
      const [view, end] = [scroller.getBoundingClientRect(), list.getBoundingClientRect()];
      const isNear =
        scroller === list
          ? list.scrollLeft + list.clientWidth + AHEAD_PX >= list.scrollWidth
          : end.bottom <= view.bottom + AHEAD_PX;
      if (isNear) latest.current?.();
    };
    // A short page doesn't scroll, but a customer who wants more tries to.
    const events = ['scroll', 'wheel', 'touchmove'];
    for (const event of events) scroller.addEventListener(event, look, { passive: true });
    return () => {
      for (const event of events) scroller.removeEventListener(event, look);
    };
  }, [element, isWanted]);
}

function findScroller(element: HTMLElement): HTMLElement | null {
  let candidate: HTMLElement | null = element;
  while (candidate && !/auto|scroll/.test(getComputedStyle(candidate).overflow))
    candidate = candidate.parentElement;
  return candidate;
}
