import { useEffect, useState } from 'preact/hooks';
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
  const isChanging = less.isRunning || more.isRunning;
  const [shown, show] = useState(quantity);
  // A wait card may lie over the page meanwhile: what changes beneath it is heard by nobody.
  useEffect(() => {
    if (!isChanging) show(quantity);
  }, [quantity, isChanging]);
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
      <output>{shown}</output>
      <button type="button" aria-label={translate('MARKETPLACE.MORE')} onClick={more.run}>
        <AppIcon name="add" size={18} />
      </button>
    </fieldset>
  );
}
