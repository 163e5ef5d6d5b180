import { debugLog } from '../core/debugLog';
import type { DataMap } from '../core/StoreData';
import { translate } from '../core/translations/translate';
import type { ApiClient } from './ApiClient';
import { ApiError, isRefusal } from './ApiError';
import { NoAnswer, Refusal } from './failures';
import type { Answer } from './readAnswer';
import { type Expected, readVerdict } from './readVerdict';
import type { Scramble } from './scrambler/scrambler';

export type { Scramble };

export interface OnceCall extends Expected {
  path: string;
  body: object;
  /** Where it is the same call as an earlier one: `RepeatableCall` knows. */
  id?: string;
  /** Milliseconds until silence means that nobody knows. The call goes on: cut off, it might be done by halves. */
  patience?: number;
  /** The PIN in it is not that of the money account, which stays good whatever becomes of this one. */
  hasOtherPin?: boolean;
  /** Told at once: a blocked customer, say, first gets a way out, and the call waits for that. */
  onRefused?: () => void;
  /** The back end has said no after all, when nobody waited any more. */
  onLateRefusal?: (error: ApiError) => void;
}

/**
 * What became of a call. "unknown" means that it may have been done: the customer has to look before doing it again, and
 * no page may claim a success or a failure.
 */
export type Outcome =
  | { outcome: 'sent'; answer: DataMap | string }
  | { outcome: 'refused'; error: ApiError }
  | {
      outcome: 'unknown';
      /** What has come all the same. It may mean anything. */
      answer?: DataMap | string;
    };

/** For what must not be done twice, such as a payment or a new PIN: goes out once, whatever breaks. Never fails. */
export async function sendOnce(api: ApiClient, makeCall: (scramble: Scramble) => OnceCall): Promise<Outcome> {
  let call: OnceCall | undefined;
  let said: DataMap | string | undefined;
  const read = (answer: Answer) => {
    try {
      return readVerdict(answer, call!);
    } catch (failure) {
      if (failure instanceof Refusal) call?.onRefused?.();
      if (failure instanceof NoAnswer) said = failure.answer;
      throw failure;
    }
  };
  let isGivenUp = false;
  let giveUp = () => {};
  const isTooLate = new Promise<never>((_resolve, reject) => {
    giveUp = () => {
      isGivenUp = true;
      reject(new NoAnswer('The customer waits no longer'));
    };
  });
  const result = await outcomeOf(() => {
    const answer = api.postOnce((scramble) => {
      call = makeCall(scramble);
      if (call.patience) setTimeout(giveUp, call.patience);
      return call;
    }, read);
    answer.catch((error) => {
      if (isGivenUp && isRefusal(error)) call?.onLateRefusal?.(error);
    });
    return Promise.race([answer, isTooLate]);
  });
  if (result.outcome !== 'unknown') return result;
  return call ? { ...result, answer: said } : nothingSent();
}

/** What becomes of what `send` lets go, on whatever road: it gives a yes, or throws what has come instead. */
export async function outcomeOf(send: () => Promise<DataMap | string>): Promise<Outcome> {
  if (globalThis.navigator?.onLine === false) return nothingSent();
  // Whoever reloads now never learns what has become of it.
  globalThis.addEventListener?.('beforeunload', askToStay);
  try {
    return { outcome: 'sent', answer: await send() };
  } catch (error) {
    if (isRefusal(error)) return { outcome: 'refused', error };
    debugLog('Nobody knows what became of a call', error);
    return { outcome: 'unknown' };
  } finally {
    globalThis.removeEventListener?.('beforeunload', askToStay);
  }
}

function nothingSent(): Outcome {
  return {
    outcome: 'refused',
    error: new ApiError(translate('ERROR_WHILE_OPERATION'), 0, undefined, false),
  };
}

function askToStay(event: Event): void {
  event.preventDefault();
}
