import { attempt } from '../../core/attempt';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { mainWalletCode } from '../../money/balances/mainWalletCode';
import { counted, type Payment } from '../../payment/Payment';
import { closeSystemNotifications } from '../../platform/systemNotifications';
import { storedNumberText } from '../../widgets/contacts/numberText';
import { formatMoney } from '../../widgets/format/formatMoney';
import type { PendingWithdrawal } from './PendingWithdrawal';
import { withdrawalCount } from './withdrawalCount';
import { isWithdrawalFeeAgreed } from './withdrawalFee';

const EVENT = 'confirm_withdrawal';

/** Money that an agent pays out, once the customer has said yes to it. */
export function withdrawalPayment(withdrawal: PendingWithdrawal): Payment {
  const { amount, fee, initiator, transactionId } = withdrawal;
  return {
    name: translate('TRANSFERT_PAGE.CASHOUT_NAME', {
      params: { AMOUNT: formatMoney(amount), AGENT: storedNumberText(initiator) },
    }),
    from: mainWalletCode(),
    isAsAgreed: () => isWithdrawalFeeAgreed(amount, fee),
    order: (payer) => ({
      path: '/wallet-manager/confirm-transaction',
      // The back end wants none here, whatever the withdrawal costs.
      body: {
        amount,
        retailer: initiator,
        txnId: countedId(transactionId),
        action: '0',
        fees: 0,
        pin: payer.pin,
      },
      refusalKeys: 'TRANSFERT_PAGE.ERROR',
      done: { message: translate('TRANSFERT_PAGE.CASHOUT_CONFIRMED'), hasOwnWords: true },
      events: counted(EVENT, amount, payer),
      failedEvent: [`failed_${EVENT}`],
    }),
    onSent: () => {
      countDown();
      // On the phone it would go on waiting for a yes.
      void attempt(() => closeSystemNotifications(`/trx/${transactionId}`));
    },
  };
}

/** The back end counts them. One that no number holds exactly, or that has letters, goes as the text that it is. */
function countedId(id: string): number | string {
  return /^[1-9]\d{0,14}$/.test(id) ? Number(id) : id;
}

function countDown(): void {
  const storeData = container.get(StoreData);
  withdrawalCount.set(storeData, Math.max(withdrawalCount.in(storeData) - 1, 0));
}
