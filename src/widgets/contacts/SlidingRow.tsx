import type { ComponentChildren } from 'preact';
import { useRef, useState } from 'preact/hooks';
import { AppIcon } from '../icons/AppIcon';
import styles from './SlidingRow.module.css';

/** Parts of the row's width. */
const REVEALED = 0.5;
const SLIDES_OPEN = 0.2;
const SLIDES_AWAY = 0.75;
const TAP_PX = 8;

interface Finger {
  x: number;
  from: number;
  /** Where the row has been slid to; nothing while it may still be a tap. */
  to?: number;
}

interface SlidingRowProps {
  actionLabel: string;
  /** Answers whether the row may leave; otherwise it comes back. */
  onAction: () => Promise<boolean>;
  children: ComponentChildren;
}

/** A row that slides to either side and shows a delete button beneath; sliding it nearly all the way is a tap on that button. */
export function SlidingRow({ actionLabel, onAction, children }: SlidingRowProps) {
  const row = useRef<HTMLDivElement>(null);
  const finger = useRef<Finger>(null);
  const [shift, setShift] = useState(0);
  const [isHeld, setHeld] = useState(false);

  const act = async () => {
    setShift((now) => Math.sign(now || -1));
    if (!(await onAction())) setShift(0);
  };

  const start = ({ clientX }: PointerEvent) => {
    finger.current = { x: clientX, from: shift };
  };
  const move = (event: PointerEvent) => {
    const held = finger.current;
    if (!held || !row.current) return;
    const pixels = event.clientX - held.x;
    if (held.to === undefined && Math.abs(pixels) < TAP_PX) return;
    held.to = Math.max(-1, Math.min(1, held.from + pixels / row.current.offsetWidth));
    row.current.setPointerCapture(event.pointerId);
    setHeld(true);
    setShift(held.to);
  };
  const end = () => {
    const { to = 0 } = finger.current ?? {};
    setHeld(false);
    if (!to) return;
    if (Math.abs(to) > SLIDES_AWAY) void act();
    else setShift(Math.abs(to) > SLIDES_OPEN ? Math.sign(to) * REVEALED : 0);
  };
  /** A finger that has slid the row doesn't also tap it, and a tap on an open row closes it. */
  const keepTap = (event: Event) => {
    const hasSlid = finger.current?.to !== undefined;
    if (!hasSlid && shift === 0) return;
    event.preventDefault();
    event.stopPropagation();
    if (!hasSlid) setShift(0);
  };

  return (
    <div class={styles.track}>
      <div
        ref={row}
        class={isHeld ? styles.held : styles.row}
        style={{ transform: shift ? `translateX(${shift * 100}%)` : undefined }}
        onPointerDown={start}
        onPointerMove={move}
        onPointerUp={end}
        onPointerCancel={end}
        onClickCapture={keepTap}
      >
        {children}
      </div>
      <button
        type="button"
        class={shift > 0 ? styles.before : styles.after}
        aria-label={actionLabel}
        onFocus={(event) => event.currentTarget.matches(':focus-visible') && setShift(-REVEALED)}
        onBlur={() => setShift((now) => (Math.abs(now) === REVEALED ? 0 : now))}
        onClick={act}
      >
        <AppIcon name="delete" />
      </button>
    </div>
  );
}
