import type { RefObject } from 'preact';
import { useEffect, useRef } from 'preact/hooks';

/** The next page is on its way before the customer has to wait for it. */
const AHEAD_PX = 300;

/** Tells when the customer scrolls to an element's end, whether the element scrolls itself or what lies around it does. */
export function useScrollEnd(
  element: RefObject<HTMLElement | null>,
  onEnd: (() => unknown) | undefined,
): void {
  const latest = useRef(onEnd);
  latest.current = onEnd;
  const isWanted = onEnd !== undefined;
  useEffect(() => {
    const list = element.current;
    if (!list || !isWanted) return;
    const scrollers = scrollersAround(list);
    const look = () => {
      const end = list.getBoundingClientRect().bottom - AHEAD_PX;
      const isInSight = scrollers.every((scroller) => end <= scroller.getBoundingClientRect().bottom);
      if (isInSight && isNearItsEnd(list)) latest.current?.();
    };
    // A short page doesn't scroll, but a customer who wants more tries to.
    const events = ['scroll', 'wheel', 'touchmove'];
    const heard = [list, ...scrollers].flatMap((scroller) =>
      events.map((event) => [scroller, event] as const),
    );
    for (const [scroller, event] of heard) scroller.addEventListener(event, look, { passive: true });
    return () => {
      for (const [scroller, event] of heard) scroller.removeEventListener(event, look);
    };
  }, [element, isWanted]);
}

function isNearItsEnd(list: HTMLElement): boolean {
  const { scrollLeft, clientWidth, scrollWidth, scrollTop, clientHeight, scrollHeight } = list;
  return (
    scrollLeft + clientWidth + AHEAD_PX >= scrollWidth && scrollTop + clientHeight + AHEAD_PX >= scrollHeight
  );
}

function scrollersAround(element: HTMLElement): HTMLElement[] {
  const { parentElement: parent } = element;
  if (!parent) return [];
  const isScroller = /auto|scroll/.test(getComputedStyle(parent).overflow);
  return [...(isScroller ? [parent] : []), ...scrollersAround(parent)];
}
