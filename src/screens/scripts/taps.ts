import { container } from '../../core/Container';
import {
  forkAsyncInterpreter,
  type Interpreter,
  runWidgetScript,
  StoppedScriptError,
  scriptText,
} from '../../script';
import { type PlatformAnswer, PlatformClient } from '../services/PlatformClient';
import type { ScriptContext } from './ScriptContext';
import type { ScriptPayment } from './ScriptPayment';

/** A PIN that the customer has typed for a script. */
export interface KnownPin {
  /** As it was typed, for as long as a tap is under way. */
  typed: string | null;
  /** The first call with it shows whether it is right. */
  first?: Promise<unknown>;
  /** The answer to a wrong one. It never goes out again: three tries would block the account. */
  refusal?: PlatformAnswer;
  makePayment(interpreter: Interpreter): ScriptPayment;
}

/** Ends a script: its customer has read from the app what there is to know. */
export class ToldByApp extends StoppedScriptError {
  constructor() {
    super('the app has told its customer');
  }
}

/** Those under way, by their scripts. One that has opened a page lasts as long as that page. */
const taps = new Map<Interpreter, ScriptContext>();
const payments = new WeakMap<Interpreter, ScriptPayment>();
/** Those that have asked something without an answer. */
const unanswered = new WeakSet<Interpreter>();
/** Those that only load something, such as a list. */
const readers = new WeakSet<Interpreter>();
/** Scripts may keep a PIN, or hand it on to another page. By what ends with the customer. */
const pins = new WeakMap<object, Map<string, KnownPin>>();

export async function runTap(context: ScriptContext, script: string | undefined): Promise<void> {
  context.data.settling.noteAct();
  const interpreter = forkAsyncInterpreter(context.asyncInterpreter);
  taps.set(interpreter, context);
  try {
    await runWidgetScript(context, script, interpreter);
  } finally {
    if (paymentOf(interpreter)?.isLost) emptyForms();
    taps.delete(interpreter);
    if (!taps.size) forgetTypedPins(interpreter);
  }
}

/** Those that have led to a payment of which nobody knows the end: as they stand they would pay once more. */
function emptyForms(): void {
  for (const { data } of taps.values()) for (const form of data.forms.values()) form.reset();
}

/** Whether it runs for a customer who has tapped something, and now waits for what comes of it. */
export function isOfTap(interpreter: Interpreter): boolean {
  return taps.has(interpreter);
}

export function noteReader(interpreter: Interpreter): void {
  readers.add(interpreter);
}

export function isReader(interpreter: Interpreter): boolean {
  return readers.has(interpreter);
}

/** Whether somebody has typed the PIN after a tap, and waits for what comes of it. */
export function isTapPaying(): boolean {
  return [...taps.keys()].some((tap) => paymentOf(tap)?.isOpen);
}

/** A script that holds its customer up has ended. */
export function endPayment(interpreter: Interpreter): void {
  const payment = paymentOf(interpreter);
  if (payment?.isOpen) payment.end();
}

/** What a script pays. */
export function paymentOf(interpreter: Interpreter): ScriptPayment | undefined {
  return payments.get(interpreter);
}

/** The code for it comes with the functions that ask for the PIN: most pages never need it. */
export function beginPayment(interpreter: Interpreter, make: KnownPin['makePayment']): ScriptPayment {
  const payment = paymentOf(interpreter) ?? make(interpreter);
  payments.set(interpreter, payment);
  return payment;
}

/** `pin` is one of the forms in which the script has it. */
export function learnPin({ life }: Interpreter, pin: unknown, known: KnownPin): void {
  if (typeof pin !== 'string' || !pin) return;
  const all = pins.get(life.service) ?? new Map<string, KnownPin>();
  all.delete(pin);
  pins.set(life.service, all.set(pin, known));
}

/** The PIN in what a script sends or hides. */
export function findPin({ life }: Interpreter, content: unknown): KnownPin | undefined {
  const all = [...(pins.get(life.service) ?? [])];
  if (!all.length) return undefined;
  const text = scriptText(content);
  return all.findLast(([pin]) => text.includes(pin))?.[1];
}

export function lastPin({ life }: Interpreter): KnownPin | undefined {
  return [...(pins.get(life.service)?.values() ?? [])].at(-1);
}

/** Only hidden ones stay. The digits of others may stand in any number that is sent later, too. */
function forgetTypedPins({ life }: Interpreter): void {
  const all = pins.get(life.service) ?? new Map<string, KnownPin>();
  for (const [pin, known] of all) {
    known.typed = null;
    if (/^\d+$/.test(pin)) all.delete(pin);
  }
}

/** "apiCall", as scripts know it; `page` is the one that asks. What carries the PIN moves money, as a rule. */
export function callPlatform(
  args: readonly unknown[],
  interpreter: Interpreter,
  page?: string,
): Promise<PlatformAnswer> | null {
  if (!args.length) return null;
  const [name, body, options] = args;
  const call = () => container.get(PlatformClient).call(scriptText(name), body, options, page);
  const pin = findPin(interpreter, args);
  return pin ? callWithPin(call, pin, interpreter) : noteMissing(call(), interpreter);
}

/** While the first call with a PIN is on its way, others wait for its answer. */
async function callWithPin(
  call: () => Promise<PlatformAnswer>,
  pin: KnownPin,
  interpreter: Interpreter,
): Promise<PlatformAnswer> {
  if (pin.first) await pin.first;
  if (pin.refusal) return pin.refusal;
  const answer = beginPayment(interpreter, pin.makePayment).send(call, pin);
  pin.first ??= answer;
  answer.catch(() => {
    pin.first = undefined;
  });
  return answer;
}

async function noteMissing(call: Promise<PlatformAnswer>, interpreter: Interpreter): Promise<PlatformAnswer> {
  const answer = await call;
  if (answer.get('statusCode') === 0) unanswered.add(interpreter);
  return answer;
}

/** Since it was last asked. Not for scripts that take the PIN: they wait for a tap. */
export function hasMissedAnswer(interpreter: Interpreter): boolean {
  return unanswered.delete(interpreter) && !paymentOf(interpreter);
}
