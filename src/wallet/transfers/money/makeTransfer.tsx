import { ApiClient } from '../../../backend/ApiClient';
import { parseServerResponse } from '../../../backend/parseServerResponse';
import { type MoneyOutcome, postMoney } from '../../../backend/postMoney';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import {
  askConfirmIdenticalTransaction,
  type RepeatConsent,
} from '../../../payment/askConfirmIdenticalTransaction';
import { explainRefusal } from '../../../payment/explainRefusal';
import { PaymentRecapSheet } from '../../../payment/lastLook/PaymentRecapSheet';
import { showPaymentConfirmSheet } from '../../../payment/lastLook/showPaymentConfirmSheet';
import type { PaymentEnd } from '../../../payment/PaymentEnd';
import { askPin } from '../../../session/askPin';
import { numberText } from '../../../widgets/contacts/numberText';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showUnknownOutcome } from '../../../widgets/dialogs/showUnknownOutcome';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { RecapRow } from '../../../widgets/receipt/RecapRow';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { mainWalletCode } from '../../accounts/balances/mainWalletCode';
import { phoneOf, shownName } from '../receiver/Receiver';
import { onTransferDone } from './onTransferDone';
import {
  type Quote,
  quoteRequest,
  readQuote,
  sumsOf,
  TRANSFER_EVENTS,
  TRANSFER_PATHS,
  type TransferOrder,
  type TransferRequest,
  transferRequest,
} from './TransferOrder';

/** From the customer's "continue" to the receipt, or to the word that there is none. */
export async function makeTransfer(order: TransferOrder): Promise<PaymentEnd> {
  if (order.receiver.road !== 'abroad') return confirmAndSend(order);
  const quote = await askForQuote(order);
  return quote ? confirmAndSend({ ...order, quote }) : 'refused';
}

async function askForQuote(order: TransferOrder): Promise<Quote | undefined> {
  const { path, body } = quoteRequest(order);
  try {
    return readQuote(await whileWaiting(() => container.get(ApiClient).postJson(path, body)), order);
  } catch (error) {
    debugLog('No quote for a transfer abroad', error);
    await showErrorDialog(
      error instanceof TypeError
        ? translate('NO_RETURN_ERROR')
        : parseServerResponse('TRANSFERT_PAGE', (error as Error).message),
    );
    return undefined;
  }
}

async function confirmAndSend(order: TransferOrder): Promise<PaymentEnd> {
  if (!(await confirmMoneyTransfer(order))) return 'cancelled';
  const pin = await askPin();
  if (!pin) return 'cancelled';

  const { data, liveState } = container.get(StoreData);
  const mainWallet = mainWalletCode();
  const wallet = liveState.getLiveValue<string>('selectedWallet') ?? mainWallet;
  const request = transferRequest(order, { msisdn: data.msisdn, wallet, mainWallet, pin });
  const first = await send(request);
  // There is no way to say yes to a second transfer abroad.
  const mayRepeat = first.outcome === 'refused' && !order.quote;
  const consent = mayRepeat ? await askConfirmIdenticalTransaction(first.error, describe(order)) : undefined;
  if (consent === 'declined') return 'cancelled';
  const result = consent ? await confirmIdenticalTransaction(request, consent) : first;

  if (result.outcome === 'sent') await onTransferDone(order, { answer: result.answer, pin, wallet });
  if (result.outcome === 'refused') await explainRefusal(result.error, TRANSFER_EVENTS[order.receiver.road]);
  if (result.outcome === 'unknown') await showUnknownOutcome(describe(order));
  return result.outcome;
}

function confirmMoneyTransfer(order: TransferOrder): Promise<boolean> {
  const { receiver, quote, operationFee } = order;
  const { amount, fees, total } = sumsOf(order);
  const received = quote?.received;
  return showPaymentConfirmSheet(
    <PaymentRecapSheet
      receiver={{ ...phoneOf(receiver), name: shownName(receiver) }}
      title="TRANSFERT_PAGE.TITLE"
      amount={amount}
      fees={fees}
      total={total}
      receivingAmount={received && formatMoney(received.amount, { currency: received.currency })}
    >
      {operationFee > 0 && (
        <dl>
          <RecapRow label={translate('TRANSFERT_PAGE.WITHDRAWAL_INCLUDED')}>
            {formatMoney(operationFee)}
          </RecapRow>
        </dl>
      )}
    </PaymentRecapSheet>,
    total,
    // A transfer abroad names no wallet: the main one pays.
    { addTelco: false, walletCode: quote && mainWalletCode() },
  );
}

function send({ path, body }: TransferRequest): Promise<MoneyOutcome> {
  return whileWaiting(
    () => postMoney(container.get(ApiClient), path, body),
    translate('TRANSACTION_LOADING'),
  );
}

/**
 * Sends it a second time, the same way whichever network it goes to. Asked once more whether to repeat it, nobody can
 * tell how often it has gone: the yes has arrived twice.
 */
async function confirmIdenticalTransaction(
  { body }: TransferRequest,
  consent: RepeatConsent,
): Promise<MoneyOutcome> {
  const result = await send({ path: TRANSFER_PATHS.p2pTransfer, body: { ...consent, ...body } });
  const isAskedAgain = result.outcome === 'refused' && result.error.code === 'IDENTICAL_TRANSACTION';
  return isAskedAgain ? { outcome: 'unknown' } : result;
}

/** "100 P → Thabo Moeti, 71 00 00 02" */
function describe(order: TransferOrder): string {
  const who = [shownName(order.receiver), numberText(phoneOf(order.receiver))];
  return `${formatMoney(sumsOf(order).amount)} → ${who.filter(Boolean).join(', ')}`;
}
