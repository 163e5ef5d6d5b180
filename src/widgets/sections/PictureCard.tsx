import type { ComponentChildren } from 'preact';
import { useSingleRun } from '../useSingleRun';
import styles from './PictureCard.module.css';

interface PictureCardProps {
  /** Without one nothing happens. While the promise it returns is pending, further taps are ignored. */
  onTap: (() => unknown) | undefined;
  /** A picture, and what there is to say about it. */
  children: ComponentChildren;
}

/** Something to look at among others, such as an event; the whole card answers a tap. */
export function PictureCard({ onTap, children }: PictureCardProps) {
  const { run } = useSingleRun(onTap);
  return (
    <button type="button" class={styles.card} disabled={!onTap} onClick={run}>
      {children}
    </button>
  );
}
