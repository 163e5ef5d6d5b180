import type { ComponentChildren } from 'preact';
import { useId } from 'preact/hooks';
import styles from './Choice.module.css';

interface ChoiceProps {
  title: string;
  isOn: boolean;
  /** Takes it, or takes it back. */
  onTitle: () => unknown;
  /** Where the round mark does more than the words beside it. */
  onMark?: () => unknown;
  /** What belongs to it. It can be used while the choice is on; until then a tap there takes it. */
  children: ComponentChildren;
}

/** One of two ways to answer, with what it still asks for. */
export function Choice({ title, isOn, onTitle, onMark = onTitle, children }: ChoiceProps) {
  const id = useId();
  return (
    <section class={styles.choice} data-on={isOn} aria-labelledby={id}>
      <div class={styles.head}>
        <input type="radio" checked={isOn} aria-labelledby={id} onClick={onMark} />
        <button id={id} type="button" class={styles.title} aria-pressed={isOn} onClick={onTitle}>
          {title}
        </button>
      </div>
      <div class={styles.fields} {...(!isOn && { onClick: onTitle })}>
        <div class={styles.form} inert={!isOn}>
          {children}
        </div>
      </div>
    </section>
  );
}
