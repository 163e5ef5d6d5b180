import { translate } from '../../../core/translations/translate';
import { formatMoney } from '../../../widgets/format/formatMoney';
import styles from './TotalRow.module.css';

/** What all of it comes to, above the button that orders it. */
export function TotalRow({ total }: { total: number }) {
  return (
    <p class={styles.total}>
      {translate('MARKETPLACE.TICKET.TOTAL')}
      <strong>{formatMoney(total)}</strong>
    </p>
  );
}
