import type { RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { focusFront, isFocusFree } from './freeFocus';
import { nameAfterHeading } from './nameAfterHeading';

/** Scripts may write a page's heading after the rest, and some pages have none. */
const HEADING_MS = 1000;

/** Whatever takes the place of a control may want its focus. */
const HEIR_MS = 100;

/**
 * Whoever gets about with a keyboard or a screen reader hears which page has opened and begins at its top, comes back to
 * the button that led away from an old one, and goes on from the top when the control in use disappears or is disabled.
 */
export function usePageFocus(isShown: boolean): RefObject<HTMLDivElement | null> {
  const place = useRef<HTMLDivElement>(null);
  const holder = useRef<HTMLElement | null>(null);
  useLayoutEffect(() => {
    const page = place.current;
    if (!isShown || !page) return;
    let hasBegun = false;
    let isLate = false;
    let patience: ReturnType<typeof setTimeout> | undefined;

    const hold = ({ target }: FocusEvent) => {
      holder.current = target as HTMLElement;
    };
    /** The page's code may still be on its way. */
    const isThere = () => {
      if (page.querySelector('h1')?.textContent) return true;
      if (page.querySelector('h1, main')) patience ??= setTimeout(beginLate, HEADING_MS);
      return isLate;
    };
    const beginLate = () => {
      isLate = true;
      follow();
    };
    const follow = () => {
      nameAfterHeading(page);
      if (!hasBegun && isThere()) {
        hasBegun = true;
        if (!page.contains(document.activeElement))
          startOf(page, holder.current).focus({ preventScroll: true });
      } else if (holder.current && isOutOfUse(holder.current)) {
        holder.current = null;
        setTimeout(() => isFocusFree() && focusFront(), HEIR_MS);
      }
    };

    const observer = new MutationObserver(follow);
    observer.observe(page, {
      childList: true,
      characterData: true,
      subtree: true,
      attributeFilter: ['disabled'],
    });
    page.addEventListener('focusin', hold);
    follow();
    return () => {
      observer.disconnect();
      clearTimeout(patience);
      page.removeEventListener('focusin', hold);
    };
  }, [isShown]);
  return place;
}

function isOutOfUse(control: HTMLElement): boolean {
  return !control.isConnected || control.matches(':disabled');
}

/** A field would bring up the phone's keyboard, so its page gets the focus instead. */
function startOf(page: HTMLElement, former: HTMLElement | null): HTMLElement {
  return former?.isConnected && former.matches('button') ? former : page;
}
