import type { ComponentChildren } from 'preact';
import { AppIcon, type IconName } from './AppIcon';
import styles from './IconMark.module.css';

interface IconMarkProps {
  icon?: IconName;
  size?: number;
  isSquare?: boolean;
  /** Of its ground; the theme's own, when absent. */
  color?: string;
  /** In place of an icon: a picture, or a letter or two. */
  children?: ComponentChildren;
}

/** Sets off what a row, a button or a person is known by. It is decoration: the words stand beside it. */
export function IconMark({ icon, size = 40, isSquare = false, color, children }: IconMarkProps) {
  const look = color ? { background: color, color: '#ffffff' } : {};
  return (
    <span
      class={`${styles.mark} ${isSquare ? styles.square : ''}`}
      style={{ width: `${size}px`, height: `${size}px`, ...look }}
      aria-hidden="true"
    >
      {icon ? <AppIcon name={icon} size={size / 2} /> : children}
    </span>
  );
}
