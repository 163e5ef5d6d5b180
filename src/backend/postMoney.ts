import { debugLog } from '../core/debugLog';
import { translate } from '../core/translations/translate';
import type { ApiClient } from './ApiClient';
import { ApiError } from './ApiError';

/**
 * What became of an operation on money. "unknown" means that the money may have gone: the customer has to look
 * before doing it again, and no page may claim a success or a failure.
 */
export type MoneyOutcome =
  { outcome: 'sent'; answer: unknown } | { outcome: 'refused'; error: ApiError } | { outcome: 'unknown' };

/** Every operation that moves money goes through here. Never fails. */
export async function postMoney(api: ApiClient, path: string, body: object): Promise<MoneyOutcome> {
  // Without any connection nothing has left the phone: that much is known.
  if (globalThis.navigator?.onLine === false) {
    return {
      outcome: 'refused',
      error: new ApiError(translate('ERROR_WHILE_OPERATION'), 0, undefined, false),
    };
  }
  // Whoever reloads now never learns what has become of it.
  globalThis.addEventListener?.('beforeunload', askToStay);
  try {
    const answer = await api.postJson(path, body, { onlyOnce: true });
    // The back end answers in JSON. A text comes from something in between, such as the sign-in page of a Wi-Fi.
    return typeof answer === 'string' ? { outcome: 'unknown' } : { outcome: 'sent', answer };
  } catch (error) {
    if (error instanceof ApiError && !error.isOpen) return { outcome: 'refused', error };
    debugLog(`Nobody knows what became of ${path}`, error);
    return { outcome: 'unknown' };
  } finally {
    globalThis.removeEventListener?.('beforeunload', askToStay);
  }
}

function askToStay(event: Event): void {
  event.preventDefault();
}
