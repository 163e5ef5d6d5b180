import { ApiClient } from '../../../backend/ApiClient';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { goHome } from '../../../core/navigation/navigation';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import type { Payment, PaymentEnd } from '../../../payment/Payment';
import { PaymentRecapSheet } from '../../../payment/PaymentRecapSheet';
import { pay } from '../../../payment/pay';
import { describeReceiver } from '../../../payment/receiver/Receiver';
import { addNumberToRecents } from '../../../widgets/contacts/addNumberToRecents';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { RecapRow } from '../../../widgets/receipt/RecapRow';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import type { AirtimeOrder } from './airtimeForms';
import { type Bonus, loadBonuses } from './loadBonuses';

/** Gives a part of the customer's bonus away. The request names no bonus: the back end takes one that covers the amount. */
export async function sendBonus(order: AirtimeOrder): Promise<PaymentEnd> {
  try {
    const bonuses = await whileWaiting(() => loadBonuses(container.get(ApiClient)));
    const paying = bonuses.find(({ amount = Number.POSITIVE_INFINITY }) => amount >= order.amount);
    // For the operator's pages.
    container.get(StoreData).liveState.setLiveValue('selectedBonusWallet', paying?.code);
    if (paying) return await pay(bonusTransfer(order, bonuses));
    await showErrorDialog(translate('BONUS_TRANSFER.TOO_LITTLE'));
  } catch (error) {
    debugLog('The bonuses could not be loaded', error);
    await showErrorDialog(translate('BONUS_TRANSFER.NO_BALANCES'));
  }
  return 'refused';
}

function bonusTransfer({ receiver, amount, form }: AirtimeOrder, bonuses: readonly Bonus[]): Payment {
  const rows = bonuses.flatMap(({ title, amount: held }) =>
    held === undefined
      ? []
      : [
          <RecapRow key={title} label={translate(title)}>
            {formatMoney(held)}
          </RecapRow>,
        ],
  );
  return {
    name: `${formatMoney(amount)} › ${describeReceiver(receiver)}`,
    summary: (
      <PaymentRecapSheet receiver={receiver} title={form.title} amount={amount} total={amount}>
        {rows.length > 0 && (
          <section>
            <h3>{translate('BONUS_TRANSFER.YOURS')}</h3>
            <dl>{rows}</dl>
          </section>
        )}
      </PaymentRecapSheet>
    ),
    from: null,
    order: ({ msisdn, pin }) => ({
      path: '/transfer/bonus',
      body: {
        receiverMsisdn: receiver.msisdn,
        senderMsisdn: msisdn,
        amount: String(amount),
        pinCode: pin,
      },
      refusalKeys: 'BONUS_TRANSFER',
      refusalFallback: 'BONUS_TRANSFER.FAILED',
      done: {
        message: translate('BONUS_TRANSFER.SENT'),
        offersAnother: true,
      },
      place: 'CONSUMPTION',
    }),
    onSent: () => addNumberToRecents(form.favKey, receiver),
    leave: goHome,
  };
}
