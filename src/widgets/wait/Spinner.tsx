import styles from './Spinner.module.css';

interface SpinnerProps {
  /** 20 within a line of text, such as in place of a balance. */
  size?: number;
  /** The theme's own, when absent. */
  color?: string;
}

/** Shows that something loads; what it stands for is told beside it or by the page. */
export function Spinner({ size = 32, color }: SpinnerProps) {
  const look = {
    width: `${size}px`,
    height: `${size}px`,
    borderWidth: size < 24 ? '2px' : undefined,
    borderTopColor: color,
  };
  return <span class={styles.spinner} style={look} aria-hidden="true" />;
}
