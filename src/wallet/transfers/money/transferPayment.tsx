import { translate } from '../../../core/translations/translate';
import { mainWalletCode } from '../../../money/balances/mainWalletCode';
import { counted, type Order, type Payer, type Payment, type Receipt } from '../../../payment/Payment';
import { PaymentRecapSheet } from '../../../payment/PaymentRecapSheet';
import { describeReceiver, phoneOf, receiptTargetOf, shownName } from '../../../payment/receiver/Receiver';
import { openOutside } from '../../../platform/openOutside';
import { addNumberToRecents } from '../../../widgets/contacts/addNumberToRecents';
import { dialledNumber } from '../../../widgets/contacts/numberText';
import { formatMoney } from '../../../widgets/format/formatMoney';
import type { IncludedSum } from '../../../widgets/receipt/Receipt';
import type { Road } from './checkReceiver';
import { sumsOf, type TransferOrder, transferRequest } from './TransferOrder';

/** The favourites that hold whom the customer has sent money to. */
export const RECENT_RECEIVERS = 'FAVS.SERVICE.ZMY_TRANSFERT';

const EVENTS: Readonly<Record<Road, string>> = {
  home: 'make_mobile_money_transfer',
  otherNetwork: 'make_ott_money_transfer',
  abroad: 'make_irt_money_transfer',
};

/** Money for somebody else, at home, on another network or abroad. */
export function transferPayment(transfer: TransferOrder): Payment {
  const { receiver, quote } = transfer;
  const { amount, total } = sumsOf(transfer);
  return {
    name: `${formatMoney(amount)} › ${describeReceiver(receiver)}`,
    summary: summaryOf(transfer),
    // A transfer abroad names no wallet: the main one pays.
    from: { amount: total, addTelco: false, walletCode: quote && mainWalletCode() },
    order: (payer) => orderFor(transfer, payer),
    onSent: () =>
      addNumberToRecents(
        RECENT_RECEIVERS,
        { msisdn: receiver.msisdn, name: shownName(receiver) },
        receiver.corridor,
      ),
  };
}

function summaryOf(transfer: TransferOrder) {
  const { receiver, quote } = transfer;
  const { amount, fees, total } = sumsOf(transfer);
  const received = quote?.received;
  return (
    <PaymentRecapSheet
      receiver={{ ...phoneOf(receiver), name: shownName(receiver), notice: receiver.notice }}
      title="TRANSFERT_PAGE.TITLE"
      amount={amount}
      included={includedIn(transfer)}
      fees={fees}
      total={total}
      receivingAmount={received && formatMoney(received.amount, { currency: received.currency })}
    />
  );
}

/** What the sender pays for the receiver, who withdraws the money. */
function includedIn({ operationFee }: TransferOrder): IncludedSum | undefined {
  if (!operationFee) return undefined;
  return { label: translate('TRANSFERT_PAGE.WITHDRAWAL_INCLUDED'), amount: operationFee };
}

function orderFor(transfer: TransferOrder, payer: Payer): Order {
  const event = EVENTS[transfer.receiver.road];
  return {
    ...transferRequest(transfer, payer),
    refusalKeys: 'TRANSFERT_PAGE',
    done: receiptOf(transfer),
    events: counted(event, transfer.quote?.senderAmount ?? transfer.amount, payer),
    failedEvent: [`failed_${event}`],
  };
}

function receiptOf(transfer: TransferOrder): Receipt {
  const { receiver } = transfer;
  const isInternational = receiver.road === 'abroad';
  const phone = phoneOf(receiver);
  return {
    ...sumsOf(transfer),
    included: includedIn(transfer),
    title: translate(
      isInternational ? 'TRANSFERT_PAGE.IRT_TRANSFER_SUCCESS_V2' : 'TRANSFERT_PAGE.TRANSFER_SUCCESS',
    ),
    target: receiptTargetOf(receiver),
    payedWith: 'ZMX',
    receiptFileName: 'recu_transfert_money.png',
    canPrint: !isInternational,
    showIllustration: !isInternational,
    showCall: true,
    onCall: () => openOutside(`tel:${dialledNumber(phone)}`),
  };
}
