import type { ComponentChildren } from 'preact';
import styles from './IconMark.module.css';

interface IconMarkProps {
  size?: number;
  isSquare?: boolean;
  /** Of its ground; the theme's own, when absent. */
  color?: string;
  /** An icon, a picture or a letter or two. */
  children: ComponentChildren;
}

/** Sets off what a row, a button or a person is known by. It is decoration: the words stand beside it. */
export function IconMark({ size = 40, isSquare = false, color, children }: IconMarkProps) {
  const look = color ? { background: color, color: '#ffffff' } : {};
  return (
    <span
      class={`${styles.mark} ${isSquare ? styles.square : ''}`}
      style={{ width: `${size}px`, height: `${size}px`, ...look }}
      aria-hidden="true"
    >
      {children}
    </span>
  );
}
