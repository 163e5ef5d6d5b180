import { isWrongPin } from '../../backend/isWrongPin';
import { container } from '../../core/Container';
import { isPaymentSent, isPaymentUnderWay } from '../../core/paymentUnderWay';
import { translate } from '../../core/translations/translate';
import type { Note } from '../../payment/notes/notePayment';
import { runWidgetScript, writeJson } from '../../script';
import { forgetRefusedPin } from '../../session/rememberedPin';
import type { ScriptContext } from './ScriptContext';

/** What the script of a tap has done with the customer's PIN. */
interface Tap {
  /** As the script got it. */
  hiddenPin?: string;
  isPinRefused?: boolean;
  /** It has sent a payment whose end the customer doesn't know yet. */
  isPaying?: boolean;
  note?: Note;
}

type Answer = Map<string, unknown>;

/** Those under way. A tap that has opened a page lasts as long as that page: the last one is the customer's. */
const taps: Tap[] = [];

export async function runTap(context: ScriptContext, script: string | undefined): Promise<void> {
  context.data.settling.noteAct();
  const tap: Tap = {};
  taps.push(tap);
  try {
    await runWidgetScript(context, script);
  } finally {
    endPayment(tap);
    taps.splice(taps.indexOf(tap), 1);
  }
}

export function noteHiddenPin(hiddenPin: string): void {
  Object.assign(taps.at(-1) ?? {}, { hiddenPin, isPinRefused: false });
}

/** Whether the script asks for the PIN because the last one was wrong. */
export function isPinRefused(): boolean {
  return taps.at(-1)?.isPinRefused === true;
}

/**
 * A call that carries the PIN moves money, as a rule. Until the customer has read how it ended nothing may take the page
 * away, and the device remembers it in case the app doesn't live to see the end.
 */
export async function withPaymentCare(body: unknown, call: () => Promise<Answer>): Promise<Answer> {
  const tap = taps.at(-1);
  if (!tap?.hiddenPin || !writeJson(body).includes(writeJson(tap.hiddenPin).slice(1, -1))) return call();
  tap.isPaying = true;
  isPaymentUnderWay.value = true;
  isPaymentSent.value = true;
  // Here already: it came with what has asked for the PIN.
  const { notePayment } = await import('../../payment/notes/notePayment');
  const text = translate('SCREENS.PAYMENT_UNKNOWN');
  tap.note = await notePayment({ name: '', place: 'TRANSACTIONS', text });
  const answer = await call();
  const isRefused = answer.get('httpCode') === 200 && answer.get('status') !== 'OK';
  if (isRefused) await learnFrom(writeJson(answer), tap);
  return answer;
}

async function learnFrom(refusal: string, tap: Tap): Promise<void> {
  if (!isWrongPin(refusal)) {
    const { TariffService } = await import('../../wallet/accounts/tariffs/TariffService');
    return container.get(TariffService).renew();
  }
  tap.isPinRefused = true;
  endPayment(tap);
  await forgetRefusedPin();
}

/** The customer knows how it has ended, or is led to where that can be seen. */
export function endPayment(tap = taps.at(-1)): void {
  if (!tap?.isPaying) return;
  tap.isPaying = false;
  void tap.note?.end();
  isPaymentSent.value = false;
  isPaymentUnderWay.value = false;
}
