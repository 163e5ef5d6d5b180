import { translate } from '../../core/translations/translate';
import { AppIcon } from '../../widgets/icons/AppIcon';
import type { Steps } from '../answers/Steps';
import styles from './StepBar.module.css';

interface StepBarProps {
  steps: Steps;
  /** Otherwise only those that the customer has passed. */
  opensAll?: boolean;
}

/** Where in a long form the customer is, and the way back to an earlier step. */
export function StepBar({ steps, opensAll = false }: StepBarProps) {
  const current = steps.current.value;
  return (
    <ol class={styles.bar}>
      {Array.from({ length: steps.count }, (_, step) => (
        <li key={step} class={styles.step} data-done={step < current} data-current={step === current}>
          <button
            type="button"
            class={styles.mark}
            aria-label={translate('SELF_SUBSCRIPTION.STEP', { params: { x: step + 1, count: steps.count } })}
            aria-current={step === current ? 'step' : undefined}
            disabled={step > current && !opensAll}
            onClick={() => steps.show(step)}
          >
            {step < current ? <AppIcon name="check" size={16} /> : <span>{step + 1}</span>}
          </button>
        </li>
      ))}
    </ol>
  );
}
