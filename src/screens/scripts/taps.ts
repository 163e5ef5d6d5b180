import { container } from '../../core/Container';
import { forkAsyncInterpreter, type Interpreter, runWidgetScript, textOf } from '../../script';
import { type PlatformAnswer, PlatformClient } from '../services/PlatformClient';
import type { Ground } from './Ground';
import type { ScriptContext } from './ScriptContext';
import type { ScriptPayment } from './ScriptPayment';

interface Tap {
  readonly interpreter: Interpreter;
  readonly ground: Ground | undefined;
  /** Comes with the functions that ask for the PIN: most pages never need it. */
  payment?: ScriptPayment;
}

/** Those under way. A tap that has opened a page lasts as long as that page: the last one is the customer's. */
const taps: Tap[] = [];

export async function runTap(context: ScriptContext, script: string | undefined): Promise<void> {
  context.data.settling.noteAct();
  const interpreter = forkAsyncInterpreter(context.asyncInterpreter);
  const tap: Tap = { interpreter, ground: context.data.ground };
  taps.push(tap);
  try {
    await runWidgetScript(context, script, interpreter);
  } finally {
    // The next customer is told nothing of it.
    if (!interpreter.life.service.isOver) await tap.payment?.conclude();
    tap.payment?.end();
    taps.splice(taps.indexOf(tap), 1);
  }
}

export function lastTap(): Omit<Tap, 'interpreter'> | undefined {
  return taps.at(-1);
}

/** Whether it runs for a customer who has tapped something, and now waits for what comes of it. */
export function isOfTap(interpreter: Interpreter): boolean {
  return taps.some((tap) => tap.interpreter === interpreter);
}

/** What the scripts of the same page have paid for a customer who still waits for them. */
export function paymentOf({ life }: Interpreter): ScriptPayment | undefined {
  return taps.findLast(({ interpreter, payment }) => interpreter.life === life && payment?.hasSent)?.payment;
}

/** "apiCall", as scripts know it; `page` is the one that asks. */
export function callPlatform(args: readonly unknown[], page?: string): Promise<PlatformAnswer> | null {
  if (!args.length) return null;
  const [name, body, options] = args;
  const call = () => container.get(PlatformClient).call(textOf(name), body, options, page);
  const payment = lastTap()?.payment;
  return payment?.isIn([body, options]) ? payment.send(call) : call();
}
