import { ApiClient } from '../../../backend/ApiClient';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { goHome } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { dealPayment } from '../../../payment/dealPayment';
import type { Payment, PaymentEnd } from '../../../payment/Payment';
import { pay } from '../../../payment/pay';
import { toReceiver } from '../../../payment/receiver/Receiver';
import { addNumberToRecents } from '../../../widgets/contacts/addNumberToRecents';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { ItemIcon } from '../../../widgets/images/ItemIcon';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import type { AirtimeOrder } from './airtimeForms';
import { BonusChooser, chooseBonus, mayBeSent } from './BonusChooser';
import { type Bonus, loadBonuses } from './loadBonuses';

/** Gives a part of a bonus away. Only the operator's pages learn which one was chosen: the request names none. */
export async function sendBonus(order: AirtimeOrder): Promise<PaymentEnd> {
  try {
    const bonuses = await whileWaiting(() => loadBonuses(container.get(ApiClient)));
    const usable = bonuses.find((bonus) => mayBeSent(bonus, order.amount));
    chooseBonus(usable);
    if (usable) return await pay(bonusTransfer(order, bonuses));
    const hasExpired = bonuses.some((bonus) => mayBeSent({ ...bonus, isExpired: false }, order.amount));
    await showErrorDialog(
      translate(hasExpired ? 'BONUS_TRANSFER.ONLY_EXPIRED' : 'BONUS_TRANSFER.TOO_LITTLE'),
    );
  } catch (error) {
    debugLog('The bonuses could not be loaded', error);
    await showErrorDialog(translate('BONUS_TRANSFER.NO_BALANCES'));
  }
  return 'refused';
}

function bonusTransfer({ receiver, amount, form }: AirtimeOrder, bonuses: readonly Bonus[]): Payment {
  const to = toReceiver(receiver);
  const deal = { title: form.title, to, amount, doneTitle: 'BONUS_TRANSFER.SENT' };
  const { name } = to.inLastLook;
  return dealPayment(deal, {
    lastLook: {
      receiver: { ...to.inLastLook, mark: <ItemIcon contact={{ name }} size={44} /> },
      children: bonuses[0]?.amount !== undefined && <BonusChooser bonuses={bonuses} amount={amount} />,
    },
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
      done: { message: translate(deal.doneTitle), offersAnother: true },
      place: 'CONSUMPTION',
    }),
    onSent: () => addNumberToRecents(form.favKey, receiver),
    leave: goHome,
  });
}
