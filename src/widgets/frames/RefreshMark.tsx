import type { RefObject } from 'preact';
import { useState } from 'preact/hooks';
import { useDragDown } from '../useDragDown';
import { useSingleRun } from '../useSingleRun';
import { Spinner } from '../wait/Spinner';
import styles from './RefreshMark.module.css';

const ENOUGH_PX = 40;
/** The mark follows the finger at half its pace, as if the page held it back. */
const PACE = 0.5;
const LOWEST_PX = 72;

interface RefreshMarkProps {
  scroller: RefObject<HTMLElement | null>;
  onRefresh: () => Promise<unknown>;
}

/** Comes down with the finger that pulls the page, and turns until the page has been brought up to date. */
export function RefreshMark({ scroller, onRefresh }: RefreshMarkProps) {
  const [pulled, setPulled] = useState(0);
  const { run, isRunning } = useSingleRun(onRefresh);
  useDragDown(scroller, {
    onPull: (pixels) => setPulled(Math.min(pixels * PACE, LOWEST_PX)),
    onRelease: (pixels) => {
      setPulled(0);
      if (pixels * PACE > ENOUGH_PX) void run();
    },
  });
  const place = isRunning ? ENOUGH_PX : pulled;
  return (
    <div class={styles.place}>
      <div
        class={styles.mark}
        style={{ transform: `translateY(${place}px)`, opacity: Math.min(place / ENOUGH_PX, 1) }}
        data-pulled={pulled > 0}
        data-away={place === 0}
        role="status"
      >
        <Spinner size={20} />
      </div>
    </div>
  );
}
