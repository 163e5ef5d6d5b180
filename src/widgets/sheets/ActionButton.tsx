import type { ComponentChildren } from 'preact';
import { useSingleRun } from '../useSingleRun';
import styles from './ActionButton.module.css';

interface ButtonProps {
  label: string;
  /** Without one the button is disabled. While the promise it returns is pending, further taps are ignored. */
  onTap?: () => unknown;
}

interface ActionButtonProps extends ButtonProps {
  filled?: boolean;
  /** For what a page is there for. */
  isLarge?: boolean;
  /** Stands before the label. */
  icon?: ComponentChildren;
  /** The keyboard's own "go" is a tap on it too, in a form that does nothing else when it is submitted. */
  submitsForm?: boolean;
}

export function ActionButton(props: ActionButtonProps) {
  const { label, onTap, filled = false, isLarge = false, icon, submitsForm = false } = props;
  const { run, isRunning } = useSingleRun(onTap);
  const look = [styles.button, filled ? styles.filled : styles.plain, isLarge && styles.large];
  return (
    <button
      type={submitsForm ? 'submit' : 'button'}
      class={look.filter(Boolean).join(' ')}
      disabled={!onTap}
      aria-busy={isRunning}
      onClick={run}
    >
      {icon}
      {label}
    </button>
  );
}

export function PlainActionButton(props: ButtonProps) {
  return <ActionButton {...props} />;
}
