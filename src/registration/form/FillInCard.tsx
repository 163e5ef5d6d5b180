import { translate } from '../../core/translations/translate';
import { ActionButton } from '../../widgets/sheets/ActionButton';
import styles from './ScanCard.module.css';
import type { SelfRegistration } from './SelfRegistration';

/** The way back to the PIN pad, for whoever has left it. */
export function FillInCard({ registration }: { registration: SelfRegistration }) {
  const known = registration.withheld.value;
  if (!known) return null;
  return (
    <div class={styles.card}>
      <p>{translate('SELF_SUBSCRIPTION.FILL_IN_HINT')}</p>
      <ActionButton
        label={translate('SELF_SUBSCRIPTION.FILL_IN')}
        onTap={() => registration.fillInAfterAll(known)}
        filled
      />
    </div>
  );
}
