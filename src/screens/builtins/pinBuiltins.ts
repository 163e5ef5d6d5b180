import { ApiClient } from '../../backend/ApiClient';
import { scrambleForSession } from '../../backend/scrambler/scrambler';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { fieldsOf } from '../../core/values/fieldReaders';
import { tryParseNumber } from '../../core/values/tryParseNumber';
import { proposeMoneyAccount } from '../../money/invitation/proposeMoneyAccount';
import { TariffService } from '../../money/tariffs/TariffService';
import { tellOtherUnderWay } from '../../payment/ends/tellOtherUnderWay';
import { fromScript, type Interpreter, type ScriptNative, scriptText, toScript } from '../../script';
import { hasNoZmyAccount } from '../../session/moneyAccount/hasNoZmyAccount';
import { askPin } from '../../session/pin/askPin';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { tellAuthor } from '../authors/tellAuthor';
import { inFront } from '../scripts/inFront';
import { ScriptPayment } from '../scripts/ScriptPayment';
import { beginPayment, isOfTap, learnPin } from '../scripts/taps';
import { currentUser } from '../services/currentUser';

/** What a script needs before it takes money. */
export const pinBuiltins: Readonly<Record<string, ScriptNative>> = {
  getPin: inFront(async ([title, , isPlain], interpreter) =>
    pinsFor(interpreter, await takePin(interpreter, title), isPlain === true),
  ),
  getPinWithEm: inFront(async ([title, withEm, isPlain], interpreter) => {
    const typed = await takePin(interpreter, title);
    const pins = pinsFor(interpreter, typed, isPlain === true);
    if (withEm !== true || typed === null) return pins;
    return whileWaiting(() => encryptPin(interpreter, typed, pins[0]));
  }),
  getClientInfos: inFront(async ([secret]) => {
    const pin = secret == null ? await askPin({ title: translate('SCREENS.YOUR_PIN') }) : scriptText(secret);
    if (pin === null) return toScript({ status: 400, error: 'cancelled' });
    try {
      const data = await whileWaiting(() => checkClient(pin));
      return toScript({ status: 200, data });
    } catch (error) {
      return toScript({ status: 400, error: (error as Error).message });
    }
  }),

  getFees: async ([request]) => {
    const { amount, code, service } = fieldsOf(fromScript(request));
    const sum = tryParseNumber(String(amount)) ?? Number.NaN;
    const fee = await container.get(TariffService).computeTariffFee(sum, String(code), String(service));
    if (import.meta.env.DEV && fee === null) {
      tellAuthor('getFees', `the operator knows no "${service}" among the fees "${code}": it costs nothing`);
    }
    return Number(fee ?? 0);
  },
};

/** Nobody has a PIN without a money account, and no payment begins while another is under way. */
async function takePin(interpreter: Interpreter, title: unknown): Promise<string | null> {
  const payment = beginPayment(interpreter, makePayment);
  const { earlier, mayBegin } = payment.turn;
  // A double tap.
  if (earlier?.stage === 'signing') return null;
  if (earlier || !mayBegin) {
    await tellOtherUnderWay();
    return null;
  }
  if (hasNoZmyAccount(container.get(StoreData))) {
    await proposeMoneyAccount();
    return null;
  }
  const ask = () =>
    askPin({
      title: title == null ? translate('SCREENS.YOUR_PIN') : scriptText(title),
      message: payment.pinRefusal ? translate('WRONG_PIN') : undefined,
    });
  return payment.sign(ask, isOfTap(interpreter));
}

const makePayment = (interpreter: Interpreter) => new ScriptPayment(interpreter);
const known = (typed: string) => ({ typed, since: performance.now(), makePayment });

/** The PIN for the script and the one to send. The hidden one opens nothing but this customer's session. */
function pinsFor(
  interpreter: Interpreter,
  typed: string | null,
  isPlain: boolean,
): [string | null, null, string | null] {
  if (typed === null) return [null, null, null];
  const hidden = scrambleForSession(typed);
  const pin = isPlain ? typed : hidden;
  for (const form of [pin, hidden]) learnPin(interpreter, form, known(typed));
  return [pin, null, hidden];
}

/** For partners who read PINs in a way of their own; null when the back end can't help. */
async function encryptPin(
  interpreter: Interpreter,
  typed: string,
  pin: string | null,
): Promise<unknown[] | null> {
  try {
    const api = container.get(ApiClient);
    const answer = await api.getWithPin('/encrypt-pin', (scramble) => ({ pin: scramble(typed) }));
    const { encodedPin = null, em = null } = fieldsOf(answer);
    learnPin(interpreter, encodedPin, known(typed));
    return [encodedPin, em, pin];
  } catch {
    // What went wrong may hold the address, and that the PIN.
    debugLog('A PIN could not be made ready for a partner');
    return null;
  }
}

/** A PIN that a script got from `getPin` is hidden already: hidden twice, it would count as a wrong one. */
function checkClient(pin: string): Promise<unknown> {
  const { msisdn } = currentUser();
  const isAsTyped = /^\d+$/.test(pin);
  return container.get(ApiClient).postWithPin('/wallet-manager/zmy/check-client-infos', (scramble) => ({
    msisdn,
    secret: isAsTyped ? scramble(pin) : pin,
  }));
}
