import type { RefObject } from 'preact';
import { useEffect, useRef } from 'preact/hooks';

interface DragHandlers {
  onPull: (pixels: number) => void;
  onRelease: (pixels: number, pixelsPerMs: number) => void;
}

interface Drag {
  x: number;
  y: number;
  at: number;
  pulled: number;
  /** Unknown until the finger has moved: it may also scroll. */
  isDown?: boolean;
}

/** Follows a finger that pulls an element down, once there is nothing left to scroll back. */
export function useDragDown(target: RefObject<HTMLElement | null>, handlers: DragHandlers | undefined): void {
  const latest = useRef(handlers);
  latest.current = handlers;
  const isOn = handlers !== undefined;

  useEffect(() => {
    const element = target.current;
    if (!element || !isOn) return;
    let drag: Drag | undefined;

    function start({ touches, timeStamp, target: touched }: TouchEvent): void {
      const [finger, second] = touches;
      const isOurs = finger && !second && !wantsTouches(touched as Element, element as Element);
      drag = isOurs ? { x: finger.clientX, y: finger.clientY, at: timeStamp, pulled: 0 } : undefined;
    }

    function move(event: TouchEvent): void {
      const finger = event.touches[0];
      if (!drag || !finger || !element) return;
      const down = finger.clientY - drag.y;
      drag.isDown ??=
        !event.defaultPrevented &&
        down > Math.abs(finger.clientX - drag.x) &&
        !isScrolled(event.target as Element, element);
      if (!drag.isDown) return;
      event.preventDefault();
      drag.pulled = Math.max(0, down);
      latest.current?.onPull(drag.pulled);
    }

    function end({ timeStamp }: TouchEvent): void {
      if (drag?.isDown) latest.current?.onRelease(drag.pulled, drag.pulled / (timeStamp - drag.at));
      drag = undefined;
    }

    const listening = new AbortController();
    const { signal } = listening;
    element.addEventListener('touchstart', start, { passive: true, signal });
    element.addEventListener('touchmove', move, { passive: false, signal });
    element.addEventListener('touchend', end, { signal });
    element.addEventListener('touchcancel', end, { signal });
    return () => listening.abort();
  }, [target, isOn]);
}

function isScrolled(from: Element, last: Element): boolean {
  return wayUp(from, last).some((element) => element.scrollTop > 0);
}

/** Such as a signature, or a map. */
function wantsTouches(from: Element, last: Element): boolean {
  return wayUp(from, last).some((element) => getComputedStyle(element).touchAction === 'none');
}

function wayUp(from: Element, last: Element): Element[] {
  const parent = from === last ? null : from.parentElement;
  return [from, ...(parent ? wayUp(parent, last) : [])];
}
