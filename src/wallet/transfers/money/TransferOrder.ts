import { addMoney } from '../../../core/values/addMoney';
import { fieldsOf } from '../../../core/values/fieldReaders';
import { tryParseNumber } from '../../../core/values/tryParseNumber';
import { mainWalletCode } from '../../../money/balances/mainWalletCode';
import type { Order, Payer } from '../../../payment/Payment';
import type { TransferReceiver } from './checkReceiver';

export const HOME_CURRENCY = 'BWP';

/** What the operator offers for a transfer abroad. */
export interface Quote {
  transactionId: unknown;
  /** What leaves the sender's account, in the home currency. */
  senderAmount: number;
  fee: number;
  received?: { amount: number; currency: string };
}

/** One transfer as the customer confirms it. What is sent is made from this and nothing else. */
export interface TransferOrder {
  receiver: TransferReceiver;
  /** In `currency`, as typed. */
  amount: number;
  currency: string;
  reason: string;
  transferFee: number;
  /** 0 unless the sender pays it too; null when that was wanted, and nobody knows it. */
  operationFee: number | null;
  /** Abroad only. */
  quote?: Quote;
}

interface TransferSums {
  amount: number;
  fees: number;
  total: number;
}

/** What the transfer takes from the sender's account. */
export function sumsOf({ amount, transferFee, operationFee, quote }: TransferOrder): TransferSums {
  const sent = quote ? quote.senderAmount : addMoney(amount, operationFee ?? 0);
  const fees = quote ? quote.fee : transferFee;
  return { amount: sent, fees, total: addMoney(sent, fees) };
}

const TRANSFER_PATHS = {
  p2pTransfer: '/wallet-manager/transaction/zmy/p2p',
  tnoTransfer: '/wallet-manager/transaction/zmy/tno',
  irtStartTransaction: '/wallet-manager/transaction/irt/p2p/initiate',
  irtValidateTransaction: '/wallet-manager/transaction/irt/p2p/validate',
};

type TransferRequest = Pick<Order, 'path' | 'body' | 'repeatPath'>;

export function quoteRequest(order: TransferOrder): TransferRequest {
  return {
    path: TRANSFER_PATHS.irtStartTransaction,
    body: { ...termsAbroad(order), senderCurrency: order.currency },
  };
}

export function readQuote(answer: unknown, order: TransferOrder): Quote {
  const { transactionId, ...given } = fieldsOf(answer);
  const numberIn = (name: string) => tryParseNumber(String(given[name]));
  // A sum may be left out, but one that can't be read must never become another.
  const priceIn = (name: string, usual?: number) =>
    numberIn(name) ?? (given[name] == null ? usual : undefined);
  const senderAmount = priceIn('senderAmount', order.currency === HOME_CURRENCY ? order.amount : undefined);
  const fee = priceIn('fee', 0);
  if (!transactionId || !senderAmount || fee === undefined) throw new TypeError('The quote tells no price');
  const receiverAmount = numberIn('receiverAmount');
  const currency = given.receiverCurrency;
  const received =
    receiverAmount !== undefined && typeof currency === 'string'
      ? { amount: receiverAmount, currency }
      : undefined;
  return { transactionId, senderAmount, fee, received };
}

export function transferRequest(order: TransferOrder, payer: Payer): TransferRequest {
  return order.quote ? validationRequest(order, payer) : homeRequest(order, payer);
}

function validationRequest(order: TransferOrder, { pin }: Payer): TransferRequest {
  const { fee, transactionId } = order.quote ?? {};
  return {
    path: TRANSFER_PATHS.irtValidateTransaction,
    body: { ...termsAbroad(order), senderCurrency: HOME_CURRENCY, fee, transactionId, pin },
  };
}

function termsAbroad({ receiver, amount, reason }: TransferOrder) {
  return {
    receiver: receiver.corridor.initial + receiver.msisdn,
    amount: String(amount),
    reason,
    receiverCurrency: receiver.corridor.currencies[0],
  };
}

function homeRequest(order: TransferOrder, { msisdn, wallet, pin }: Payer): TransferRequest {
  const { receiver, amount, reason, transferFee, operationFee } = order;
  const isTno = receiver.road === 'otherNetwork';
  return {
    path: isTno ? TRANSFER_PATHS.tnoTransfer : TRANSFER_PATHS.p2pTransfer,
    // The same way whichever network it goes to.
    repeatPath: TRANSFER_PATHS.p2pTransfer,
    body: {
      sender: { msisdn, wallet: { code: wallet } },
      receiver: { msisdn: receiver.msisdn, wallet: { code: isTno ? 'TNO' : mainWalletCode() } },
      amount: operationFee ? addMoney(amount, operationFee) : String(amount),
      pin,
      withCharge: '',
      fee: isTno ? String(transferFee) : transferFee,
      reason,
      firstName: '',
      lastName: '',
    },
  };
}
