import { useSingleRun } from '../useSingleRun';
import styles from './ActionButton.module.css';

interface ButtonProps {
  label: string;
  /** Without one the button is disabled. While the promise it returns is pending, further taps are ignored. */
  onTap?: () => unknown;
}

export function ActionButton({ label, onTap, filled = false }: ButtonProps & { filled?: boolean }) {
  const { run, isRunning } = useSingleRun(onTap);
  return (
    <button
      type="button"
      class={`${styles.button} ${filled ? styles.filled : styles.plain}`}
      disabled={!onTap}
      aria-busy={isRunning}
      onClick={run}
    >
      {label}
    </button>
  );
}

export function FramedActionButton(props: ButtonProps) {
  return <ActionButton {...props} filled />;
}

export function PlainActionButton(props: ButtonProps) {
  return <ActionButton {...props} />;
}
