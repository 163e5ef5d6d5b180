import { configValue } from '../../backend/configValue';
import { serverNow } from '../../core/serverTime';

const MINUTE_MS = 60_000;

/** How long a withdrawal still waits for the customer: "12 min 5 s"; nothing once it is too late. */
export function timeLeft(started: Date, now = serverNow()): string | undefined {
  const minutesAllowed = configValue('CASHOUT_EXPIRY_TIME', 'integer', 20);
  const left = started.getTime() + minutesAllowed * MINUTE_MS - now;
  if (left < 0) return undefined;
  const minutes = Math.floor(left / MINUTE_MS);
  const seconds = Math.floor((left % MINUTE_MS) / 1000);
  return minutes ? `${minutes} min ${seconds} s` : `${seconds} s`;
}
