import { ApiClient } from '../backend/ApiClient';
import { reasonOf } from '../backend/reasonOf';
import { type MoneyOutcome, type Scramble, sendMoney } from '../backend/sendMoney';
import { container } from '../core/Container';
import { isPaymentSent, isPaymentUnderWay } from '../core/paymentUnderWay';
import { StoreData } from '../core/StoreData';
import { translate } from '../core/translations/translate';
import { askPin } from '../session/askPin';
import { attempt } from '../session/attempt';
import { TariffService } from '../wallet/accounts/tariffs/TariffService';
import { whileWaiting } from '../widgets/wait/showPleaseWait';
import { askToRepeat, isRepeatQuestion, type RepeatConsent } from './ends/askToRepeat';
import { coverBalances } from './ends/balanceAfter';
import { tellRefusal } from './ends/tellRefusal';
import { tellSuccess } from './ends/tellSuccess';
import { type OpenEnd, tellUnknown } from './ends/tellUnknown';
import { takeLastLook } from './lastLook/takeLastLook';
import { type Note, notePayment } from './notes/notePayment';
import { type Order, type Payment, type PaymentEnd, TELCO } from './Payment';

/** What the customer has agreed to. */
interface Agreement {
  payment: Payment;
  /** The account that pays; null when nobody does. */
  wallet: string | null;
  /** As it was typed; null when none was asked. */
  pin: string | null;
}

interface Sending {
  result: MoneyOutcome;
  note: Note;
}

/**
 * The one road on which money moves: the last look, the PIN, the sending, and the word about what has become of it.
 * Its page only has to empty the form after "sent" and "unknown".
 */
export async function pay(payment: Payment): Promise<PaymentEnd> {
  if (isPaymentUnderWay.peek()) return 'cancelled';
  isPaymentUnderWay.value = true;
  try {
    const agreed = await takeLastLook(payment);
    return agreed ? await authorise(payment, agreed.wallet) : 'cancelled';
  } finally {
    isPaymentSent.value = false;
    isPaymentUnderWay.value = false;
  }
}

/** After a wrong PIN the customer types it again: everything else has been agreed to. */
async function authorise(payment: Payment, wallet: string | null, warning?: string): Promise<PaymentEnd> {
  isPaymentSent.value = false;
  const isMoneyAccount = wallet !== null && wallet !== TELCO;
  const needsPin = isMoneyAccount || payment.alwaysAsksPin || payment.askPin !== undefined;
  const pin = needsPin ? await askPinFor(payment, wallet, warning) : null;
  if (needsPin && !pin) return 'cancelled';
  if (payment.isAsAgreed && !(await payment.isAsAgreed())) return 'cancelled';

  const agreement = { payment, wallet, pin };
  const first = await send(agreement);
  if (needsPin && isRefusedWith(first, 'INVALID_PIN')) {
    return authorise(payment, wallet, translate('WRONG_PIN'));
  }
  const last = await repeatIfWanted(agreement, first);
  return last ? tell(agreement, last) : 'cancelled';
}

function askPinFor({ askPin: askOther, name }: Payment, wallet: string | null, warning?: string) {
  if (askOther) return askOther(wallet, warning);
  return askPin({ purpose: name, message: warning });
}

/** Noted on the device until its end is on the screen: the app may be closed at any moment. */
async function send(agreement: Agreement, consent?: RepeatConsent): Promise<Sending> {
  isPaymentSent.value = true;
  const note = await notePayment(openEndOf(agreement));
  const result = await whileWaiting(
    () =>
      sendMoney(container.get(ApiClient), (scramble) => {
        const { path, repeatPath = path, body, done, ...rules } = orderOf(agreement, scramble);
        return {
          ...rules,
          path: consent ? repeatPath : path,
          body: { ...consent, ...body },
          takesText: 'ownWords' in done && done.ownWords,
          onRefused: () => void note.end(),
        };
      }),
    translate('TRANSACTION_LOADING'),
  );
  return { result, note };
}

/**
 * The back end makes the same payment a second time only when the customer says so: nothing when that is a no. Asked
 * once more whether to repeat it, nobody can tell how often it has gone: the yes has arrived twice.
 */
async function repeatIfWanted(agreement: Agreement, first: Sending): Promise<Sending | undefined> {
  if (first.result.outcome !== 'refused' || !orderOf(agreement).repeatPath) return first;
  const { error } = first.result;
  if (!isRepeatQuestion(error)) return first;
  isPaymentSent.value = false;
  const consent = await askToRepeat(error, agreement.payment.name);
  if (!consent) return undefined;
  const second = await send(agreement, consent);
  return isRefusedWith(second, 'IDENTICAL_TRANSACTION')
    ? { ...second, result: { outcome: 'unknown' } }
    : second;
}

async function tell(agreement: Agreement, { result, note }: Sending): Promise<PaymentEnd> {
  const order = orderOf(agreement);
  const told = tellEnd(agreement, order, result);
  // Who closes the app now has seen how it ended; an unknown end is told until the customer has taken note.
  if (result.outcome !== 'unknown') void note.end();
  await told;
  void note.end();
  return result.outcome;
}

function tellEnd(agreement: Agreement, order: Order, result: MoneyOutcome): Promise<void> {
  if (result.outcome === 'sent') return tellSuccess({ ...agreement, order, answer: result.answer });
  if (result.outcome === 'refused') {
    container.get(TariffService).renew();
    return tellRefusal(order, result.error);
  }
  void attempt(() => agreement.payment.onUnknown?.());
  coverBalances();
  return tellUnknown(openEndOf(agreement), reasonOf(result.words, order.refusalKeys, 'PAYMENT.NO_ANSWER'));
}

/** Without a call that takes it, nobody needs the PIN: the rest of an order never depends on it. */
function orderOf({ payment, wallet, pin }: Agreement, scramble: Scramble = () => ''): Order {
  return payment.order({
    msisdn: container.get(StoreData).ownNumber,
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

function isRefusedWith({ result }: Sending, code: string): boolean {
  return result.outcome === 'refused' && result.error.code === code;
}
