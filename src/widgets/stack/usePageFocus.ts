import type { RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';

/**
 * Whoever gets about with a keyboard or a screen reader begins at the top of a new page, and comes back to the button
 * that led away from an old one. A field would bring up the phone's keyboard, so its page gets the focus instead.
 */
export function usePageFocus(isShown: boolean): RefObject<HTMLDivElement | null> {
  const place = useRef<HTMLDivElement>(null);
  const left = useRef<Element | null>(null);
  useLayoutEffect(() => {
    if (!isShown) return;
    const back = left.current?.isConnected && left.current.matches('button') ? left.current : place.current;
    (back as HTMLElement | null)?.focus({ preventScroll: true });
    return () => {
      left.current = document.activeElement;
    };
  }, [isShown]);
  return place;
}
