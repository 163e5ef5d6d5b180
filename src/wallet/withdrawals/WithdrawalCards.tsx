import type { Loaded } from '../../backend/Loaded';
import { translate } from '../../core/translations/translate';
import { pay } from '../../payment/pay';
import { storedNumberText } from '../../widgets/contacts/numberText';
import { formatMoney } from '../../widgets/format/formatMoney';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { IconMark } from '../../widgets/icons/IconMark';
import { ActionButton } from '../../widgets/sheets/ActionButton';
import type { PendingWithdrawal } from './PendingWithdrawal';
import styles from './WithdrawalCards.module.css';
import { WithdrawalNotice } from './WithdrawalNotice';
import { withdrawalPayment } from './withdrawalPayment';

interface WithdrawalCardsProps {
  list: Loaded<readonly PendingWithdrawal[]>;
}

/** Withdrawals that agents have started, each with the button that agrees to it. Whether it is too late, the back end says. */
export function WithdrawalCards({ list }: WithdrawalCardsProps) {
  const confirm = async (withdrawal: PendingWithdrawal) => {
    const end = await pay(withdrawalPayment(withdrawal));
    if (end === 'sent') list.hold((list.value ?? []).filter((each) => each !== withdrawal));
    if (end === 'unknown') list.forget();
    if (end !== 'cancelled') await list.load();
  };
  return (
    <>
      {list.value?.map((withdrawal) => (
        <section key={withdrawal.transactionId} class={styles.card}>
          <IconMark size={48}>
            <AppIcon name="retrait-money" />
          </IconMark>
          <div class={styles.texts}>
            <h2>{describe(withdrawal)}</h2>
            <WithdrawalNotice date={withdrawal.date} />
            <ActionButton label={translate('CONFIRM')} filled onTap={() => confirm(withdrawal)} />
          </div>
        </section>
      ))}
    </>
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
