import { translate } from '../../../core/translations/translate';
import { mainWalletCode } from '../../../money/balances/mainWalletCode';
import { type Deal, dealPayment } from '../../../payment/dealPayment';
import { counted, type Payment } from '../../../payment/Payment';
import { phoneOf, shownName, toReceiver } from '../../../payment/receiver/Receiver';
import { openOutside } from '../../../platform/openOutside';
import { addNumberToRecents } from '../../../widgets/contacts/addNumberToRecents';
import { dialledNumber } from '../../../widgets/contacts/numberText';
import { formatMoney } from '../../../widgets/format/formatMoney';
import type { IncludedSum } from '../../../widgets/receipt/Receipt';
import type { Road } from './checkReceiver';
import { sumsOf, type TransferOrder, transferRequest } from './TransferOrder';

/** The favourites that hold whom the customer has sent money to. */
export const RECENT_RECEIVERS = 'FAVS.SERVICE.ZMY_TRANSFERT';

export const WITHDRAWAL_NOT_INCLUDED = 'TRANSFERT_PAGE.WITHDRAWAL_NOT_INCLUDED';

const EVENTS: Readonly<Record<Road, string>> = {
  home: 'make_mobile_money_transfer',
  otherNetwork: 'make_ott_money_transfer',
  abroad: 'make_irt_money_transfer',
};

/** Money for somebody else, at home, on another network or abroad. */
export function transferPayment(transfer: TransferOrder): Payment {
  const { receiver, quote, operationFee } = transfer;
  const { received } = quote ?? {};
  const isAbroad = receiver.road === 'abroad';
  const event = EVENTS[receiver.road];
  const { amount, fees } = sumsOf(transfer);
  const deal: Deal = {
    title: 'TRANSFERT_PAGE.TITLE',
    to: toReceiver(
      operationFee === null ? { ...receiver, notice: translate(WITHDRAWAL_NOT_INCLUDED) } : receiver,
    ),
    details: received && [
      [translate('RECEIVING_AMOUNT'), formatMoney(received.amount, { currency: received.currency })],
    ],
    amount,
    included: includedIn(transfer),
    fees,
    doneTitle: isAbroad ? 'TRANSFERT_PAGE.IRT_TRANSFER_SUCCESS_V2' : 'TRANSFERT_PAGE.TRANSFER_SUCCESS',
  };
  return dealPayment(deal, {
    // A transfer abroad names no wallet: the main one pays.
    from: { allowWallets: 'ZMY', walletCode: quote && mainWalletCode() },
    order: (payer) => ({
      ...transferRequest(transfer, payer),
      refusalKeys: 'TRANSFERT_PAGE',
      done: {
        receiptFileName: 'recu_transfert_money.png',
        canPrint: !isAbroad,
        showIllustration: !isAbroad,
        showCall: true,
        onCall: () => openOutside(`tel:${dialledNumber(phoneOf(receiver))}`),
      },
      events: counted(event, quote?.senderAmount ?? transfer.amount, payer),
      failedEvent: [`failed_${event}`],
    }),
    onSent: () =>
      addNumberToRecents(
        RECENT_RECEIVERS,
        { msisdn: receiver.msisdn, name: shownName(receiver) },
        receiver.corridor,
      ),
  });
}

/** What the sender pays for the receiver, who withdraws the money. */
function includedIn({ operationFee }: TransferOrder): IncludedSum | undefined {
  if (!operationFee) return undefined;
  return { label: translate('TRANSFERT_PAGE.WITHDRAWAL_INCLUDED'), amount: operationFee };
}
