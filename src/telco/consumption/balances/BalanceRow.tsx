import type { TelcoBalance } from '../../../money/telco/TelcoBalance';
import { IconMark } from '../../../widgets/icons/IconMark';
import { ListRow } from '../../../widgets/sections/ListRow';
import styles from './BalanceRow.module.css';
import { balanceIcon, balanceName, expiryText, quantityLeft } from './balanceTexts';

interface BalanceRowProps {
  balance: TelcoBalance;
  /** The label of its group: an unlimited balance has its icon. */
  group?: string;
  /** The theme's own, when absent. */
  color?: string;
}

/** What is left of one balance, and until when. */
export function BalanceRow({ balance, group, color }: BalanceRowProps) {
  const { amount, unit } = quantityLeft(balance);
  return (
    <li>
      <ListRow
        mark={<IconMark icon={balanceIcon(balance.kind ?? group)} isSquare color={color} />}
        title={<strong>{balanceName(balance)}</strong>}
        note={expiryText(balance)}
        end={<strong class={styles.left}>{[amount, unit].filter(Boolean).join('\u00a0')}</strong>}
      />
    </li>
  );
}
