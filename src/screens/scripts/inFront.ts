import type { Interpreter, ScriptNative } from '../../script';
import type { Ground } from './Ground';
import { paymentOf } from './taps';

/** By what all interpreters of a page share. */
const grounds = new WeakMap<object, Ground>();

export function layGround({ life }: Interpreter, ground: Ground): void {
  grounds.set(life, ground);
}

export function groundOf({ life }: Interpreter): Ground | undefined {
  return grounds.get(life);
}

/** For natives that show something, or lead somewhere: they do so where their page is in front, or not at all. */
export function inFront(native: ScriptNative): ScriptNative {
  return (args, interpreter, caller) => {
    // Its customer may have gone while it waited.
    const act = () => (interpreter.life.service.isOver ? null : native(args, interpreter, caller));
    const ground = groundOf(interpreter);
    return ground ? ground.act(act) : act();
  };
}

/** The same for a word to the customer. One on how a payment has ended is due at once, wherever the customer is. */
export function word(native: ScriptNative): ScriptNative {
  const say = inFront(native);
  return (...call) => {
    const payment = paymentOf(call[1]);
    return payment?.news ? payment.tell(() => native(...call)) : say(...call);
  };
}
