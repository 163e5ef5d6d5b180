import styles from './Spinner.module.css';

/** Shows that something loads; what it stands for is told beside it or by the page. */
export function Spinner({ size = 32 }: { size?: number }) {
  return (
    <span class={styles.spinner} style={{ width: `${size}px`, height: `${size}px` }} aria-hidden="true" />
  );
}
