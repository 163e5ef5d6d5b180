import { translate } from '../../../core/translations/translate';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { useSingleRun } from '../../../widgets/useSingleRun';
import styles from './QuantityStepper.module.css';

interface QuantityStepperProps {
  quantity: number;
  /** What is counted, for those who can't see what stands beside it. */
  name: string;
  /** The least that there may be. */
  least?: number;
  onLess: () => unknown;
  onMore: () => unknown;
}

/** How many of something. */
export function QuantityStepper({ quantity, name, least = 0, onLess, onMore }: QuantityStepperProps) {
  const less = useSingleRun(onLess);
  const more = useSingleRun(onMore);
  return (
    <fieldset class={styles.stepper} aria-label={name}>
      <button
        type="button"
        aria-label={translate('MARKETPLACE.LESS')}
        disabled={quantity <= least}
        onClick={less.run}
      >
        <AppIcon name="remove" size={18} />
      </button>
      <output>{quantity}</output>
      <button type="button" aria-label={translate('MARKETPLACE.MORE')} onClick={more.run}>
        <AppIcon name="add" size={18} />
      </button>
    </fieldset>
  );
}
