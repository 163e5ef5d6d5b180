import { useRef, useState } from 'preact/hooks';

/** Whoever pulls a sheet lower than this part of the screen wants it gone. */
const LEAST = 0.25;

/**
 * Lets a finger on the head of a sheet make it taller or smaller. `height` is the part of the screen that it takes. Its
 * head needs the style "touch-action: none".
 */
export function usePulledHeight(initial: number, onClose: () => void) {
  const [height, setHeight] = useState(initial);
  const finger = useRef<{ y: number; from: number }>(null);
  const heightAt = ({ clientY }: PointerEvent) => {
    const { y, from } = finger.current ?? { y: clientY, from: height };
    return Math.min(1, from + (y - clientY) / innerHeight);
  };
  const head = {
    onPointerDown: (event: PointerEvent) => {
      finger.current = { y: event.clientY, from: height };
      (event.currentTarget as Element).setPointerCapture(event.pointerId);
    },
    onPointerMove: (event: PointerEvent) => {
      if (finger.current) setHeight(Math.max(LEAST, heightAt(event)));
    },
    onPointerUp: (event: PointerEvent) => {
      if (heightAt(event) < LEAST) onClose();
      finger.current = null;
    },
    onPointerCancel: () => {
      finger.current = null;
    },
  };
  return { height, head };
}
