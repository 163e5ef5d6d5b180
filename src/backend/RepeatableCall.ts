import { randomUuid } from '../platform/deviceId';
import type { ApiClient } from './ApiClient';
import { type OnceCall, type Outcome, type Scramble, sendOnce } from './sendOnce';

/**
 * For a deed that the customer may try again after a lost answer: it goes as the same call, and gets that answer. As a
 * new one it would be refused for what it has done itself, such as a PIN that has changed.
 */
export class RepeatableCall {
  #lost: { deed: string; id: string } | undefined;

  /** `deed` says whether this is the same as the last time. */
  async send(api: ApiClient, deed: string, makeCall: (scramble: Scramble) => OnceCall): Promise<Outcome> {
    const id = this.#lost?.deed === deed ? this.#lost.id : randomUuid();
    const result = await sendOnce(api, (scramble) => ({ ...makeCall(scramble), id }));
    const wasSent = result.outcome !== 'refused' || result.error.status !== 0;
    const isLost = result.outcome === 'unknown' && result.answer === undefined;
    if (wasSent) this.#lost = isLost ? { deed, id } : undefined;
    return result;
  }
}
