import { goBack } from '../../core/navigation/navigation';
import { dateOf } from '../../core/values/dateOf';
import { type Fields, fieldsOf, numberOf, partsOf, textOf } from '../../core/values/fieldReaders';
import { mainWalletCode } from '../../money/balances/mainWalletCode';
import { balanceAfter } from '../../payment/ends/balanceAfter';
import { TELCO } from '../../payment/Payment';
import { type RecapSheetOptions, showRecapSheet } from '../../payment/receipt/showRecapSheet';
import { fromScript, type ScriptNative, scriptText } from '../../script';
import { scanQrCode } from '../../widgets/codes/scanQrCode';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showReceiptView } from '../../widgets/documents/showReceiptView';
import { showVideoPlayer } from '../../widgets/video/showVideoPlayer';
import { tellAuthor } from '../authors/tellAuthor';
import { inFront, word } from '../scripts/inFront';
import type { ScriptPayment } from '../scripts/ScriptPayment';
import { paymentOf } from '../scripts/taps';
import { offerWayOut } from './offerWayOut';

/** How scripts show what came out of an operation: a reason, a receipt, a document, a film. And how they read a code. */
export const resultBuiltins: Readonly<Record<string, ScriptNative>> = {
  scanQr: inFront(async () => (await scanQrCode()) ?? null),

  showWuruError: word(async ([message], interpreter, caller) => {
    const text = scriptText(message ?? '');
    let isRead = false;
    const close = () => {
      isRead = true;
      goBack();
    };
    await showErrorDialog(text, { onCancel: close });
    offerWayOut(interpreter, caller, { text, isRead });
    return false;
  }),
  showWuruResume: word(([options], interpreter) =>
    showRecapSheet(readReceipt(fieldsOf(fromScript(options)), paymentOf(interpreter))),
  ),

  viewFile: word(async ([transaction]) => {
    await showReceiptView(fieldsOf(fromScript(transaction)));
    return null;
  }),

  videoPlayer: inFront(async ([address, options]) => {
    if (address === undefined) return null;
    const { liveStream, controlsEnabled, httpHeaders, ...rest } = fieldsOf(fromScript(options));
    await showVideoPlayer({
      url: scriptText(address),
      isLive: liveStream === true,
      controls: controlsEnabled !== false,
      headers: Object.fromEntries(
        Object.entries(fieldsOf(httpHeaders)).map(([name, value]) => [name, String(value)]),
      ),
      title: textOf(rest.title),
      description: textOf(rest.description),
      width: numberOf(rest.width),
      height: numberOf(rest.height),
    });
    return null;
  }),
};

const TEXTS = [
  'txnId',
  'firstName',
  'lastName',
  'description',
  'accountName',
  'bankName',
  'token',
  'tokenName',
  'tokenShareText',
  'paymentCategoryName',
  'paymentCategory',
] as const;

const NEEDED = ['title', 'target', 'targetName', 'amount', 'fees', 'total'];

function readReceipt(given: Fields, payment: ScriptPayment | undefined): RecapSheetOptions {
  for (const name of NEEDED) if (given[name] == null) throw new TypeError(`A receipt needs its "${name}"`);
  const { date } = given;
  const showBalance = given.showBalance ?? true;
  const wallet = payingWallet(given, payment !== undefined);
  const texts = Object.fromEntries(TEXTS.map((name) => [name, textOf(given[name])]));
  return {
    ...texts,
    title: String(given.title),
    target: { label: String(given.targetName), value: String(given.target) },
    amount: readSum(given.amount),
    fees: readSum(given.fees),
    details: readDetails(given.details),
    total: readSum(given.total),
    date: date == null ? undefined : readDate(date),
    payedWith: given.payedWith === 'ZMX' ? 'ZMX' : undefined,
    receiptFileName: texts.txnId ?? 'transaction_receipt.png',
    canCancel: given.canCancel === true,
    addAsFavorite: given.addAsFavorite === true,
    // A script's own may be hidden already, and hidden twice it would count as a wrong one.
    loadBalance: showBalance
      ? () =>
          balanceAfter({
            wallet,
            pin: payment?.provenPin ?? null,
            answer: { newBalance: given.currentBalance },
          })
      : undefined,
    balanceOf: wallet,
  };
}

/** What can't be shown is left out: the receipt is worth more than a row of it. */
function readDetails(given: unknown): RecapSheetOptions['details'] {
  const named = partsOf(given, (detail) => (textOf(detail.label) === undefined ? undefined : detail));
  const isWhole = given == null || (Array.isArray(given) && named.length === given.length);
  if (import.meta.env.DEV && !isWhole)
    tellAuthor(
      'showWuruResume › details',
      'takes a list, and a "label" and a "value" of each item',
      scriptText(given),
    );
  return named.map(({ label, value }) => [String(label), textOf(value)]);
}

/** Airtime needs no PIN. */
function payingWallet({ pin, walletId }: Fields, hasSentPin = false): string {
  return pin == null && !hasSentPin ? TELCO : (textOf(walletId) ?? mainWalletCode());
}

/** What can't be read is shown as the script wrote it: a receipt must never show another amount. */
function readSum(value: unknown): number | string {
  return numberOf(typeof value === 'string' ? value.replace(/\s/g, '') : value) ?? String(value);
}

function readDate(value: unknown): Date | string {
  return value instanceof Date ? value : (dateOf(value) ?? String(value));
}
