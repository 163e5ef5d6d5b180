import { configValue } from '../../backend/configValue';
import { serverNow } from '../../core/serverTime';
import { minutesAndSeconds } from '../../core/values/minutesAndSeconds';

const MINUTE_MS = 60_000;

/** How long a withdrawal still waits for the customer: "12 min 5 s"; nothing once it is too late. */
export function timeLeft(started: Date, now = serverNow()): string | undefined {
  const minutesAllowed = configValue('CASHOUT_EXPIRY_TIME', 'integer', 20);
  const left = started.getTime() + minutesAllowed * MINUTE_MS - now;
  return left < 0 ? undefined : minutesAndSeconds(left / 1000);
}
