import type { ScriptNative } from '../../script';
import { groundOf } from './Ground';
import { paymentOf } from './taps';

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
    return payment?.isToTell ? payment.tell(() => native(...call)) : say(...call);
  };
}

/** For natives that lead to another page: before that, the customer learns how a payment has ended. */
export function leading(native: ScriptNative, { maySay = false } = {}): ScriptNative {
  const lead = inFront(native);
  return (...call) => {
    const payment = paymentOf(call[1]);
    payment?.leadOn();
    const isDue = maySay ? payment?.isInDoubt : payment?.hasNews;
    return payment && isDue ? payment.conclude().then(() => lead(...call)) : lead(...call);
  };
}
