import { translate } from '../../core/translations/translate';
import type { TransactionItem } from '../../money/history/TransactionItem';
import {
  counterpartName,
  directionOf,
  serviceLabel,
  signedAmount,
} from '../../money/history/transactionTexts';
import { formatDateTimeLong } from '../../widgets/dates/dateTexts';
import { ListRow } from '../../widgets/sections/ListRow';
import styles from './ReversalRow.module.css';

interface ReversalRowProps {
  item: TransactionItem;
  isChosen: boolean;
  /** Without one the row only tells. */
  onChoose?: () => void;
}

export function ReversalRow({ item, isChosen, onChoose }: ReversalRowProps) {
  const Frame = onChoose ? 'label' : 'div';
  return (
    <Frame>
      <ListRow
        mark={onChoose && <input type="radio" name="transfer" checked={isChosen} onChange={onChoose} />}
        title={<strong>{counterpartName(item)}</strong>}
        note={
          <>
            {serviceLabel(item.service)} · {formatDateTimeLong(item.date, { separator: '/' })}
            {item.status && (
              <span class={styles.status}>
                {translate(`P2P_REVERSAL.STATUS.${item.status}`, { fallbackKey: item.status })}
              </span>
            )}
          </>
        }
        end={
          <strong class={directionOf(item) === 'in' ? styles.received : styles.amount}>
            {signedAmount(item)}
          </strong>
        }
      />
    </Frame>
  );
}
