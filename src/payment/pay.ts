import { ApiClient } from '../backend/ApiClient';
import type { ApiError } from '../backend/ApiError';
import { isWrongPin } from '../backend/isWrongPin';
import { reasonOf } from '../backend/reasonOf';
import { type OnceCall, type Outcome, type Scramble, sendOnce } from '../backend/sendOnce';
import { wordsOf } from '../backend/wordsOf';
import { attempt } from '../core/attempt';
import { container } from '../core/Container';
import { endTurn, isPageLeaving, isPaymentSent, isPaymentUnderWay, takeTurn } from '../core/paymentUnderWay';
import { StoreData } from '../core/StoreData';
import { translate } from '../core/translations/translate';
import { whenTrue } from '../core/whenTrue';
import { whenInForeground } from '../platform/foreground';
import { offerBiometryAgain } from '../session/biometry/offerBiometryAgain';
import { askPin } from '../session/pin/askPin';
import { PinKeeper } from '../session/pin/PinKeeper';
import { whileWaiting } from '../widgets/wait/showPleaseWait';
import { askToRepeat, isRepeatQuestion, type RepeatConsent } from './ends/askToRepeat';
import { tellOtherUnderWay } from './ends/tellOtherUnderWay';
import { tellRefusal } from './ends/tellRefusal';
import { tellSuccess } from './ends/tellSuccess';
import { type OpenEnd, tellSaid, tellUnknown } from './ends/tellUnknown';
import { takeLastLook } from './lastLook/takeLastLook';
import { endChoice } from './lastLook/triedAccount';
import { type Order, type Payment, type PaymentEnd, TELCO } from './Payment';
import { heedEnd, type NotedSending, sendNoted } from './sendNoted';

/** What the customer has agreed to. */
interface Agreement {
  payment: Payment;
  /** Whose agreement it is. For anybody else who signs in meanwhile it counts for nothing. */
  msisdn: string;
  /** The account that pays; null when nobody does. */
  wallet: string | null;
  /** As it was typed; null when none was asked. */
  pin: string | null;
}

interface Sending extends NotedSending {
  agreement: Agreement;
}

let isAsked = false;

/**
 * The one road on which money moves: the last look, the PIN, the sending, and the word about what has become of it.
 * Its page only has to empty the form after "sent" and "unknown".
 */
export async function pay(payment: Payment): Promise<PaymentEnd> {
  // A double tap.
  if (isAsked) return 'cancelled';
  isAsked = true;
  try {
    if (takeTurn()) return await payNow(payment);
    await tellOtherUnderWay();
    return 'cancelled';
  } finally {
    isAsked = false;
  }
}

async function payNow(payment: Payment): Promise<PaymentEnd> {
  const msisdn = ownNumber();
  try {
    const agreed = await takeLastLook(payment);
    const agreement = agreed && (await sign({ payment, msisdn, pin: null, ...agreed }));
    const first = agreement && (await send(agreement));
    const last = first && (await repeatIfWanted(first));
    return last ? await tell(last) : 'cancelled';
  } finally {
    endTurn();
    endChoice();
  }
}

/** With the PIN that it needs; nothing when the customer gives up. */
async function sign(agreement: Agreement, warning?: string): Promise<Agreement | undefined> {
  const { payment, wallet } = agreement;
  if (!isMoneyWallet(wallet) && !payment.alwaysAsksPin && !payment.askPin) return agreement;
  const pin = payment.askPin
    ? await payment.askPin(wallet, warning)
    : await askPin({ purpose: payment.name, message: warning });
  return pin ? { ...agreement, pin } : undefined;
}

/**
 * After a wrong PIN the customer types it again: everything else has been agreed to. Nothing when the customer gives
 * up, or when what was agreed to no longer holds.
 */
async function send(agreement: Agreement, consent?: RepeatConsent): Promise<Sending | undefined> {
  const { payment, msisdn, pin } = agreement;
  // The check may find that the session is over: the page waits until its customer knows that no money has left.
  isPaymentSent.value = true;
  if (payment.isAsAgreed && !(await payment.isAsAgreed())) return undefined;
  if (msisdn !== ownNumber()) return undefined;
  const sending = await sendAgreed(agreement, consent);
  if (pin === null || !isWrongPin(refusalOf(sending)) || isPageLeaving()) return sending;
  isPaymentSent.value = false;
  const signed = await sign(agreement, translate('WRONG_PIN'));
  return signed && send(signed, consent);
}

async function sendAgreed(agreement: Agreement, consent?: RepeatConsent): Promise<Sending> {
  const { payment, wallet } = agreement;
  const sendOrder = (rules: Pick<OnceCall, 'onRefused' | 'onLateRefusal'>) =>
    sendOnce(container.get(ApiClient), (scramble) => {
      const order = orderOf(agreement, scramble);
      const { path, repeatPath = path, body, ...expected } = order;
      return {
        mayBeEmpty: mayBeEmpty(order, wallet),
        mayBeSentence: 'hasOwnWords' in order.done,
        ...expected,
        ...rules,
        path: consent ? repeatPath : path,
        body: { ...consent, ...body },
      };
    });
  const sendWhenNoted = async (onRefused: () => void) => {
    const takeBack = await payment.noteSending?.();
    const onLateRefusal = async (error: ApiError) => {
      await takeBack?.();
      await tellLateRefusal(agreement, error);
    };
    const result = await sendOrder({ onRefused, onLateRefusal });
    // After a yes, what is read next may still be from before.
    if (result.outcome === 'refused') await takeBack?.();
    return result;
  };
  const sending = await whileWaiting(
    () => sendNoted(openEndOf(agreement), sendWhenNoted),
    translate('TRANSACTION_LOADING'),
  );
  return { ...sending, agreement };
}

/**
 * The back end makes the same payment a second time only when the customer says so: nothing when that is a no. Asked
 * once more whether to repeat it, nobody can tell how often it has gone: the yes has arrived twice.
 */
async function repeatIfWanted(first: Sending): Promise<Sending | undefined> {
  const { agreement } = first;
  const question = refusalOf(first);
  if (!question || !isRepeatQuestion(question)) return first;
  if (!orderOf(agreement).repeatPath || isPageLeaving()) return first;
  isPaymentSent.value = false;
  const consent = await askToRepeat(question, agreement.payment.name);
  const second = consent && (await send(agreement, consent));
  const isAskedAgain = second && refusalOf(second)?.code === 'IDENTICAL_TRANSACTION';
  return isAskedAgain ? { ...second, result: { outcome: 'unknown' } } : second;
}

async function tell(sending: Sending): Promise<PaymentEnd> {
  const { agreement, result, note } = sending;
  const told = tellEnd(agreement, orderOf(agreement), result);
  // Phones close what lies aside: a receipt that nobody has looked at has told nobody.
  heedEnd({ result, note: { end: () => whenInForeground().then(note.end) } });
  await told;
  // The page may wait to leave: what is still noted then would be told once more.
  await note.end();
  return result.outcome;
}

function tellEnd(agreement: Agreement, order: Order, result: Outcome): Promise<void> {
  const { payment, wallet, pin } = agreement;
  if (result.outcome === 'sent') {
    if (pin !== null && isMoneyWallet(wallet)) {
      void container.get(PinKeeper).noteAccepted();
      void offerBiometryAgain(pin);
    }
    return tellSuccess({ ...agreement, order, answer: result.answer });
  }
  if (result.outcome === 'refused') {
    void attempt(() => payment.onRefused?.(result.error));
    return tellRefusal(order, result.error);
  }
  const words = wordsOf(result.answer);
  const said = words && reasonOf(words, order.refusalKeys, '');
  return said ? tellSaid(openEndOf(agreement), said, order.traceText) : tellUnknown(openEndOf(agreement));
}

/** The customer has read that it is under way, and may be doing anything by now. */
async function tellLateRefusal(agreement: Agreement, error: ApiError): Promise<void> {
  await whenTrue(() => !isPaymentUnderWay.value);
  if (agreement.msisdn === ownNumber()) await tellRefusal(orderOf(agreement), error, agreement.payment.name);
}

/** Without a call that takes it, nobody needs the PIN: the rest of an order never depends on it. */
function orderOf({ payment, msisdn, wallet, pin }: Agreement, scramble: Scramble = () => ''): Order {
  return payment.order({
    msisdn,
    wallet,
    canal: wallet === TELCO ? 'TELCO' : 'ZMY',
    pin: pin === null ? null : scramble(pin),
  });
}

/** What is told when nobody knows the end. */
function openEndOf(agreement: Agreement): OpenEnd {
  const { place, unknownText: text, isSlow } = orderOf(agreement);
  const history = agreement.wallet === TELCO ? 'CONSUMPTION' : 'TRANSACTIONS';
  return { name: agreement.payment.name, place: place === undefined ? history : place, text, isSlow };
}

function refusalOf({ result }: Sending) {
  return result.outcome === 'refused' ? result.error : undefined;
}

/** A receipt from the money account tells what stands in the answer, and some notices are the answer's own words. */
function mayBeEmpty({ done }: Order, wallet: string | null): boolean {
  return 'amount' in done ? !isMoneyWallet(wallet) : !done.hasOwnWords;
}

function isMoneyWallet(wallet: string | null): boolean {
  return wallet !== null && wallet !== TELCO;
}

function ownNumber(): string {
  return container.get(StoreData).ownNumber;
}
