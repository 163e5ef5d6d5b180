import type { ComponentChildren } from 'preact';
import { useId } from 'preact/hooks';
import styles from './Choice.module.css';

interface ChoiceProps {
  /** The same for all that exclude each other. */
  group: string;
  title: string;
  isOn: boolean;
  onTitle: () => unknown;
  /** Where the round mark does more than the words beside it. */
  onMark?: () => unknown;
  /** What belongs to it. It can be used while the choice is on; until then a tap there takes it. */
  children?: ComponentChildren;
}

/** One of several ways to answer, with what it still asks for. */
export function Choice({ group, title, isOn, onTitle, onMark, children }: ChoiceProps) {
  const id = useId();
  // A label taps its mark, unless the mark does more.
  const ownTaps = onMark && {
    onClick: (event: Event) => {
      event.preventDefault();
      onTitle();
    },
  };
  return (
    <section class={styles.choice} data-on={isOn}>
      <div class={styles.head}>
        <input id={id} type="radio" name={group} checked={isOn} onClick={onMark ?? onTitle} />
        <label for={id} class={styles.title} {...ownTaps}>
          {title}
        </label>
      </div>
      <div class={styles.fields} {...(!isOn && { onClick: onTitle })}>
        <div class={styles.form} inert={!isOn}>
          {children}
        </div>
      </div>
    </section>
  );
}
