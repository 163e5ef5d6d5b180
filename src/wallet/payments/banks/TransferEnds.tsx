import { translate } from '../../../core/translations/translate';
import { RecapRow } from '../../../widgets/receipt/RecapRow';
import styles from './TransferEnds.module.css';

interface TransferEndsProps {
  from: string;
  to: string;
}

/** Keeps in sight where the money comes from and where it goes. */
export function TransferEnds({ from, to }: TransferEndsProps) {
  return (
    <dl class={styles.ends}>
      <RecapRow label={translate('TRANSFERT_PAGE.TRANSFER_FROM')}>{from}</RecapRow>
      <RecapRow label={translate('TRANSFERT_PAGE.TRANSFER_TO')}>{to}</RecapRow>
    </dl>
  );
}
