import { translate } from '../../core/translations/translate';
import { AppIcon } from '../icons/AppIcon';
import styles from './StepBar.module.css';

interface StepBarProps {
  count: number;
  /** The step that is shown, from 0 on. */
  current: number;
  /** What they are called; their numbers say enough for long forms. */
  names?: readonly string[];
  /** Otherwise only those that the customer has passed. */
  opensAll?: boolean;
  onOpen: (step: number) => unknown;
}

/** Where in a form of several steps the customer is, and the way back to an earlier one. */
export function StepBar({ count, current, names = [], opensAll = false, onOpen }: StepBarProps) {
  return (
    <ol class={styles.bar}>
      {Array.from({ length: count }, (_, step) => (
        <li key={step} class={styles.step} data-done={step < current} data-current={step === current}>
          <button
            type="button"
            class={styles.mark}
            aria-label={names[step] ?? translate('STEP_OF', { params: { x: step + 1, count } })}
            aria-current={step === current ? 'step' : undefined}
            disabled={step > current && !opensAll}
            onClick={() => onOpen(step)}
          >
            {step < current ? <AppIcon name="check" size={16} /> : <span>{step + 1}</span>}
            {names[step] && <strong class={styles.name}>{names[step]}</strong>}
          </button>
        </li>
      ))}
    </ol>
  );
}
