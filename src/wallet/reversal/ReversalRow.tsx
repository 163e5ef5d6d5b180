import { translate } from '../../core/translations/translate';
import type { TransactionItem } from '../../money/history/TransactionItem';
import { amountText, counterpartName, serviceLabel } from '../../money/history/transactionTexts';
import { formatDateTimeLong } from '../../widgets/dates/dateTexts';
import styles from './ReversalRow.module.css';

interface ReversalRowProps {
  item: TransactionItem;
  isChosen: boolean;
  /** Without one the row only tells. */
  onChoose?: () => void;
}

export function ReversalRow({ item, isChosen, onChoose }: ReversalRowProps) {
  const Row = onChoose ? 'label' : 'div';
  return (
    <Row class={styles.row}>
      {onChoose && <input type="radio" name="transfer" checked={isChosen} onChange={onChoose} />}
      <span class={styles.what}>
        <strong>{counterpartName(item)}</strong>
        <small>
          {serviceLabel(item.service)} · {formatDateTimeLong(item.date, { separator: '/' })}
        </small>
        {item.status && (
          <small>{translate(`P2P_REVERSAL.STATUS.${item.status}`, { fallbackKey: item.status })}</small>
        )}
      </span>
      <strong class={styles.amount}>{amountText(item)}</strong>
    </Row>
  );
}
