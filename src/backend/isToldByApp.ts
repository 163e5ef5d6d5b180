import { isRefusal } from './ApiError';
import { wantsOwnPin } from './wantsOwnPin';

/** The app has told the customer already, and offered the way out: no page says it again. */
export function isToldByApp(error: unknown): boolean {
  return isRefusal(error) && (error.message.includes('USER_BLOCKED') || wantsOwnPin(error.message));
}
