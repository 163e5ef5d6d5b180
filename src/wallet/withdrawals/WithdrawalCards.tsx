import type { Loaded } from '../../backend/Loaded';
import { goHome } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { pay } from '../../payment/pay';
import { storedNumberText } from '../../widgets/contacts/numberText';
import { formatMoney } from '../../widgets/format/formatMoney';
import { IconMark } from '../../widgets/icons/IconMark';
import { RecapRow } from '../../widgets/receipt/RecapRow';
import { NoticeLine } from '../../widgets/sections/NoticeLine';
import { ActionButton } from '../../widgets/sheets/ActionButton';
import { noteEnd } from './checkPendingWithdrawals';
import type { PendingWithdrawal } from './PendingWithdrawal';
import styles from './WithdrawalCards.module.css';
import { WithdrawalNotice } from './WithdrawalNotice';
import { withdrawalPayment } from './withdrawalPayment';
import { withdrawalTotal } from './withdrawalTotal';

interface WithdrawalCardsProps {
  list: Loaded<readonly PendingWithdrawal[]>;
}

/** Withdrawals that agents have started, each with the button that agrees to it. Whether it is too late, the back end says. */
export function WithdrawalCards({ list }: WithdrawalCardsProps) {
  const confirm = async (withdrawal: PendingWithdrawal) => {
    const end = await pay({ ...withdrawalPayment(withdrawal), leave: goHome });
    await noteEnd(withdrawal, end);
    if (end === 'unknown') list.forget();
    // Where the fee has changed, the card has to tell the new one.
    void list.load();
  };
  return (
    <>
      {list.value?.map((withdrawal) => (
        <section key={withdrawal.transactionId} class={styles.card}>
          <IconMark icon="retrait-money" size={48} />
          <div class={styles.texts}>
            <h2>{describe(withdrawal)}</h2>
            <WithdrawalCost withdrawal={withdrawal} />
            <WithdrawalNotice date={withdrawal.date} />
            <ActionButton label={translate('CONFIRM')} filled onTap={() => confirm(withdrawal)} />
          </div>
        </section>
      ))}
    </>
  );
}

/** What leaves the account in all. */
function WithdrawalCost({ withdrawal }: { withdrawal: PendingWithdrawal }) {
  const { fee } = withdrawal;
  if (fee === undefined) return <NoticeLine text={translate('PAYMENT.FEES_UNKNOWN')} />;
  return (
    <dl class={styles.cost}>
      <RecapRow label={translate('FEES')}>{formatMoney(fee)}</RecapRow>
      <RecapRow label={translate('TOTAL_AMOUNT')}>{withdrawalTotal(withdrawal)}</RecapRow>
    </dl>
  );
}

function describe({ amount, initiator, tax }: PendingWithdrawal): string {
  const params = {
    AMOUNT: formatMoney(amount),
    MSISDN: storedNumberText(initiator),
    TAX: tax === undefined ? '' : formatMoney(tax),
  };
  const key = tax === undefined ? 'NOTIFICATIONS.WITHDRAWAL_OF' : 'NOTIFICATIONS.WITHDRAWAL_WITH_TAX_OF';
  return translate(key, { params });
}
