import type { ScriptNative } from '../../script';
import { sayItBroke } from '../builtins/clearUp';
import { groundOf } from './Ground';
import type { ScriptPayment } from './ScriptPayment';
import { paymentOf } from './taps';

/** For natives that show something, or lead somewhere: they do so where their page is in front, or not at all. */
export function inFront(native: ScriptNative): ScriptNative {
  return (args, interpreter, caller) => {
    // Its customer may have gone while it waited.
    const act = () => (interpreter.life.service.isOver ? null : native(args, interpreter, caller));
    const ground = groundOf(interpreter);
    paymentOf(interpreter)?.noteTold();
    return ground ? ground.act(act) : act();
  };
}

/** The same for a word to the customer. That on what a payment has come to is due at once, wherever they are. */
export function word(native: ScriptNative): ScriptNative {
  const say = inFront(native);
  return (...call) => {
    const [, interpreter] = call;
    const payment = paymentOf(interpreter);
    if (!payment?.isOpen) return say(...call);
    const isDue = payment.hasTurn && !interpreter.life.service.isOver;
    payment.noteTold();
    return sayOfPayment(payment, () => (isDue ? native : say)(...call));
  };
}

async function sayOfPayment(payment: ScriptPayment, say: () => unknown): Promise<unknown> {
  try {
    return await say();
  } catch (error) {
    await sayItBroke();
    throw error;
  } finally {
    payment.end();
  }
}

/** The same for natives that lead to another page. */
export function leading(native: ScriptNative): ScriptNative {
  const lead = inFront(native);
  return (...call) => {
    paymentOf(call[1])?.end();
    return lead(...call);
  };
}
