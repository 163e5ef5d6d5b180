import { ApiClient } from '../../backend/ApiClient';
import { isWrongPin } from '../../backend/isWrongPin';
import { reasonOf } from '../../backend/reasonOf';
import { scrambleForSession } from '../../backend/scrambler/scrambler';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { endTurn, takeTurn } from '../../core/paymentUnderWay';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { fieldsOf, isRecord } from '../../core/values/fieldReaders';
import { tryParseNumber } from '../../core/values/tryParseNumber';
import { writeKeyValueList } from '../../core/values/writeKeyValueList';
import { proposeMoneyAccount } from '../../money/invitation/proposeMoneyAccount';
import { TariffService } from '../../money/tariffs/TariffService';
import { fromScript, type Interpreter, type ScriptNative, scriptText, toScript } from '../../script';
import { hasNoZmyAccount } from '../../session/moneyAccount/hasNoZmyAccount';
import { askPin } from '../../session/pin/askPin';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { tellAuthor } from '../authors/tellAuthor';
import { inFront } from '../scripts/inFront';
import { ScriptPayment } from '../scripts/ScriptPayment';
import { beginPayment, findPin, isOfTap, type KnownPin, lastPin, learnPin } from '../scripts/taps';
import { currentUser } from '../services/currentUser';
import { failedAnswer } from '../services/PlatformClient';

/** What a script needs before it takes money. */
export const pinBuiltins: Readonly<Record<string, ScriptNative>> = {
  getPin: inFront(async ([title, , isPlain], interpreter) =>
    pinsFor(interpreter, await takePin(interpreter, title), isPlain === true),
  ),
  getPinWithEm: inFront(async ([title, withEm, isPlain], interpreter) => {
    const known = await takePin(interpreter, title);
    const pins = pinsFor(interpreter, known, isPlain === true);
    if (withEm !== true || !known) return pins;
    return whileWaiting(() => encryptPin(interpreter, known, pins[0]));
  }),
  getClientInfos: inFront(async ([secret], interpreter) => {
    const pin = secret == null ? await askPin({ title: translate('SCREENS.YOUR_PIN') }) : scriptText(secret);
    if (pin === null) return toScript({ status: 400, error: 'cancelled' });
    const known = findPin(interpreter, pin);
    if (known?.refusal) {
      const MESSAGE = String(known.refusal.get('reason'));
      return toScript({ status: 400, error: writeKeyValueList({ CODE: 'INVALID_PIN', MESSAGE }) });
    }
    try {
      const data = await whileWaiting(() => checkClient(pin));
      return toScript({ status: 200, data });
    } catch (error) {
      noteWrongPin(known, error);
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

/** Nobody has a PIN without a money account. */
async function takePin(interpreter: Interpreter, title: unknown): Promise<KnownPin | null> {
  const payment = beginPayment(interpreter, makePayment);
  if (hasNoZmyAccount(container.get(StoreData))) {
    await proposeMoneyAccount();
    return null;
  }
  payment.end();
  // A double tap, or a list that loads beneath.
  if (!takeTurn()) return null;
  const typed = await askPin({
    title: title == null ? translate('SCREENS.YOUR_PIN') : scriptText(title),
    message: lastPin(interpreter)?.refusal && translate('WRONG_PIN'),
  }).finally(endTurn);
  if (typed === null) return null;
  payment.hasAsked = true;
  payment.isOpen = isOfTap(interpreter);
  return { typed, makePayment };
}

const makePayment = (interpreter: Interpreter) => new ScriptPayment(interpreter);

/** The PIN for the script and the one to send. The hidden one opens nothing but this customer's session. */
function pinsFor(
  interpreter: Interpreter,
  known: KnownPin | null,
  isPlain: boolean,
): [string | null, null, string | null] {
  if (!known?.typed) return [null, null, null];
  const hidden = scrambleForSession(known.typed);
  const pin = isPlain ? known.typed : hidden;
  for (const form of [pin, hidden]) learnPin(interpreter, form, known);
  return [pin, null, hidden];
}

/** For partners who read PINs in a way of their own; null when the back end can't help. */
async function encryptPin(
  interpreter: Interpreter,
  known: KnownPin,
  pin: string | null,
): Promise<unknown[] | null> {
  try {
    const api = container.get(ApiClient);
    const answer = await api.getWithPin('/encrypt-pin', (scramble) => ({ pin: scramble(known.typed ?? '') }));
    if (!isRecord(answer)) return null;
    const { encodedPin = null, em = null } = answer;
    learnPin(interpreter, encodedPin, known);
    return [encodedPin, em, pin];
  } catch (error) {
    noteWrongPin(known, error);
    // What went wrong may hold the address, and that the PIN.
    debugLog('A PIN could not be made ready for a partner');
    return null;
  }
}

/** It is never sent again, and the next PIN pad says so. */
function noteWrongPin(known: KnownPin | undefined, error: unknown): void {
  if (!known || !isWrongPin(error)) return;
  const reason = reasonOf(error, '', 'PAYMENT.REFUSED');
  // Scripts know it by its code, as from the platform.
  const body = new Map([['code', 'INVALID_PIN']]);
  known.refusal = failedAnswer({ statusCode: 400, body, message: reason, outcome: 'refused', reason });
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
