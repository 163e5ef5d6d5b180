import type { ComponentChildren } from 'preact';
import styles from './ShareRing.module.css';

interface Slice {
  key: string;
  amount: number;
  color: string;
}

interface ShareRingProps {
  slices: readonly Slice[];
  pickedKey: string | undefined;
  onPick: (key: string) => void;
  /** Stands in the middle. */
  children: ComponentChildren;
}

/** Between two slices, in percent. */
const GAP = 0.6;
const THINNEST = 0.3;

/** Draws how a whole is shared out. The list beside it says the same in words. */
export function ShareRing({ slices, pickedKey, onPick, children }: ShareRingProps) {
  const total = slices.reduce((sum, { amount }) => sum + amount, 0);
  let before = 0;
  return (
    <div class={styles.ring}>
      <svg viewBox="0 0 42 42" aria-hidden="true">
        {slices.map(({ key, amount, color }) => {
          const share = (100 * amount) / (total || 1);
          const start = before;
          before += share;
          return (
            // biome-ignore lint/a11y/noStaticElementInteractions: the rows of the list do the same
            <circle
              key={key}
              class={key === pickedKey ? styles.picked : undefined}
              cx="21"
              cy="21"
              r="17"
              pathLength="100"
              stroke={color}
              stroke-dasharray={`${Math.max(share - GAP, THINNEST)} 100`}
              stroke-dashoffset={-start}
              onClick={() => onPick(key)}
            />
          );
        })}
      </svg>
      <div class={styles.middle}>{children}</div>
    </div>
  );
}
