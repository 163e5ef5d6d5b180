import { debugLog } from '../../../core/debugLog';
import { translate } from '../../../core/translations/translate';
import { tryParseNumber } from '../../../core/values/tryParseNumber';
import { type RecapSheetOptions, showRecapSheet } from '../../../payment/receipt/showRecapSheet';
import { trackPayment } from '../../../payment/trackPayment';
import { openOutside } from '../../../platform/openOutside';
import { addNumberToRecents } from '../../../widgets/contacts/addNumberToRecents';
import { dialledNumber, fullNumberText } from '../../../widgets/contacts/numberText';
import { isRecord } from '../../accounts/readRows';
import { phoneOf, shownName } from '../receiver/Receiver';
import { sumsOf, TRANSFER_EVENTS, type TransferOrder } from './TransferOrder';

/** The favourites that hold whom the customer has sent money to. */
export const RECENT_RECEIVERS = 'FAVS.SERVICE.ZMY_TRANSFERT';

interface Payment {
  answer: unknown;
  /** Scrambled. */
  pin: string;
  wallet: string;
}

/** The money has gone: whatever fails from here on, nothing may say otherwise. */
export async function onTransferDone(order: TransferOrder, payment: Payment): Promise<void> {
  const { receiver, amount } = order;
  trackPayment(TRANSFER_EVENTS[receiver.road], amount);
  void addNumberToRecents(
    RECENT_RECEIVERS,
    { msisdn: receiver.msisdn, name: shownName(receiver) },
    receiver.corridor,
  );
  try {
    await showRecapSheet(receiptOf(order, payment));
  } catch (error) {
    debugLog('The receipt of a transfer could not be shown', error);
  }
}

function receiptOf(order: TransferOrder, { answer, pin, wallet }: Payment): RecapSheetOptions {
  const { receiver } = order;
  const { txnid, newbalance } = isRecord(answer) ? answer : {};
  const isInternational = receiver.road === 'abroad';
  const phone = phoneOf(receiver);
  return {
    ...sumsOf(order),
    title: translate(
      isInternational ? 'TRANSFERT_PAGE.IRT_TRANSFER_SUCCESS_V2' : 'TRANSFERT_PAGE.TRANSFER_SUCCESS',
    ),
    // Whoever is shown the receipt may not know whom the customer calls "Mum".
    target: {
      label: translate('BENEFICIARY'),
      value: [shownName(receiver), fullNumberText(phone)].filter(Boolean).join(', '),
    },
    txnId: txnid === undefined ? undefined : String(txnid),
    pin,
    walletId: wallet,
    showBalance: true,
    currentBalance: tryParseNumber(String(newbalance ?? '')),
    payedWith: 'ZMX',
    receiptFileName: 'recu_transfert_money.png',
    canPrint: !isInternational,
    showIllustration: !isInternational,
    showCall: true,
    onCall: () => openOutside(`tel:${dialledNumber(phone)}`),
  };
}
