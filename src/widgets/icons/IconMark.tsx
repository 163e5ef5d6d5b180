import type { ComponentChildren } from 'preact';
import styles from './IconMark.module.css';

interface IconMarkProps {
  size?: number;
  isSquare?: boolean;
  /** An icon, a picture or a letter or two. */
  children: ComponentChildren;
}

/** Sets off what a row, a button or a person is known by. It is decoration: the words stand beside it. */
export function IconMark({ size = 40, isSquare = false, children }: IconMarkProps) {
  return (
    <span
      class={`${styles.mark} ${isSquare ? styles.square : ''}`}
      style={{ width: `${size}px`, height: `${size}px` }}
      aria-hidden="true"
    >
      {children}
    </span>
  );
}
