import { useState } from 'preact/hooks';
import styles from './ChipBand.module.css';

interface ChipBandProps {
  chips: readonly { text: string; color: string }[];
  /** A finger stops the band. */
  onHold?: () => unknown;
  /** The band moves on. */
  onRelease?: () => unknown;
}

/** Chips that drift by without end. */
export function ChipBand({ chips, onHold, onRelease }: ChipBandProps) {
  // Each band at a pace of its own: several on a page must not move as one.
  const [seconds] = useState(() => 10 + Math.floor(Math.random() * 10));
  const copies = [false, true].map((isCopy) => (
    <ul key={String(isCopy)} class={styles.chips} aria-hidden={isCopy}>
      {chips.map(({ text, color }) => (
        <li key={text} style={{ '--chip-color': color }}>
          {text}
        </li>
      ))}
    </ul>
  ));
  return (
    <div
      class={styles.band}
      style={{ '--period': `${seconds}s` }}
      onPointerDown={onHold}
      onPointerUp={onRelease}
      onPointerCancel={onRelease}
    >
      {copies}
    </div>
  );
}
