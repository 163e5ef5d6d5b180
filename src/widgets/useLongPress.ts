import { useRef } from 'preact/hooks';

const LONG_MS = 500;
/** Fingers never lie quite still. */
const STILL_PX = 10;

/** What to put onto a button that also answers a long press. The tap that a long press ends with does nothing more. */
export function useLongPress(onLongPress: () => void, onTap: () => unknown) {
  const press = useRef({ timer: 0, x: 0, y: 0, wasLong: false }).current;
  const cancel = () => clearTimeout(press.timer);
  const take = () => {
    cancel();
    if (!press.wasLong) onLongPress();
    press.wasLong = true;
  };
  return {
    onPointerDown: ({ clientX: x, clientY: y }: PointerEvent) => {
      cancel();
      Object.assign(press, { x, y, wasLong: false, timer: setTimeout(take, LONG_MS) });
    },
    onPointerMove: ({ clientX, clientY }: PointerEvent) => {
      if (Math.hypot(clientX - press.x, clientY - press.y) > STILL_PX) cancel();
    },
    onPointerUp: cancel,
    onPointerCancel: cancel,
    // The phone's own long press; a keyboard has a key for it.
    onContextMenu: (event: Event) => {
      event.preventDefault();
      take();
    },
    onClick: ({ detail }: MouseEvent) => {
      const isByKeyboard = detail === 0;
      if (!press.wasLong || isByKeyboard) onTap();
    },
  };
}
