import { signal } from '@preact/signals';
import { inTime } from '../core/values/inTime';
import { whenTrue } from '../core/whenTrue';

const callsUnderWay = signal(0);
const PATIENCE_MS = 5000;

export async function usingLine<T>(call: Promise<T>): Promise<T> {
  callsUnderWay.value = callsUnderWay.peek() + 1;
  try {
    return await call;
  } finally {
    callsUnderWay.value = callsUnderWay.peek() - 1;
  }
}

/** For questions whose answer nobody is waiting for: on a weak line they would hold up what somebody does wait for. */
export async function whenLineIsFree(): Promise<void> {
  await inTime(
    whenTrue(() => callsUnderWay.value === 0),
    PATIENCE_MS,
  );
}
