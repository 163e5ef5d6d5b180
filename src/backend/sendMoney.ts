import { debugLog } from '../core/debugLog';
import type { DataMap } from '../core/StoreData';
import type { ApiClient } from './ApiClient';
import { ApiError } from './ApiError';
import { postMoney } from './postMoney';
import { scrambleForSession } from './scrambler';

/** Hides a PIN so that only the receiver of this very call can read it. */
export type Scramble = (secret: string) => string;

export interface MoneyCall {
  path: string;
  body: object;
  /** A field of the answer that has to say "OK" or 200. */
  okKey?: string;
  /** The back end may say yes in a plain text. */
  takesText?: boolean;
  /** Milliseconds until silence means that nobody knows. */
  patience?: number;
}

/**
 * What became of money. "unknown" means that it may have gone: the customer has to look before doing it again, and no
 * page may claim a success or a failure.
 */
export type MoneyOutcome =
  | { outcome: 'sent'; answer: DataMap | string }
  | { outcome: 'refused'; error: ApiError }
  | { outcome: 'unknown' };

/** Sends a call that moves value: once, whatever breaks on the way. Never fails. */
export async function sendMoney(
  api: ApiClient,
  makeCall: (scramble: Scramble) => MoneyCall,
): Promise<MoneyOutcome> {
  try {
    const { path, body } = makeCall(scrambleForSession);
    const result = await postMoney(api, path, body);
    return result.outcome === 'sent' ? { outcome: 'sent', answer: result.answer as DataMap } : result;
  } catch (error) {
    debugLog('Money was not sent by our own fault', error);
    return { outcome: 'refused', error: new ApiError(String(error), 0, undefined, false) };
  }
}
