import { effect } from '@preact/signals';
import { debugLog } from '../core/debugLog';
import type { StoreData } from '../core/StoreData';
import { fieldsOf } from '../core/values/fieldReaders';
import type { AppInfoService } from '../platform/AppInfoService';
import { checkInternet } from '../platform/checkInternet';
import { type ConnectionKind, onConnectionChange } from '../platform/connection';
import type { ApiClient } from './ApiClient';
import type { BackendEvents } from './BackendEvents';
import { cutReads } from './exchange';
import { forgetNetworkTrouble } from './networkBanner';
import { networkReturns, nextReturn, noteAnswer, noteLoss, noteNewNetwork } from './networkReturns';

const SETTLING_TIME = 1000;

/** Keeps the session open at the back end while the customer comes and goes, and the network with them. */
export class KeepAlive {
  #nextPing: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
    private readonly appInfo: AppInfoService,
    private readonly events: BackendEvents,
  ) {}

  /** True once the back end has said that the session is good. Its answer ends all trouble with the network until `since`. */
  async pingSession(since = performance.now()): Promise<boolean> {
    const { ownNumber: msisdn } = this.storeData;
    if (!msisdn) return false;
    try {
      const { uuid: deviceId } = await this.appInfo.loadAppInfo();
      const answer = await this.api.postJson('/ping', { msisdn, deviceId }, { readsStatus: true });
      forgetNetworkTrouble(since);
      if (fieldsOf(answer).status === '200') return true;
      await this.events.pingRefused();
    } catch (error) {
      debugLog('The keep-alive call failed', error);
    }
    return false;
  }

  /** Returns what ends it. */
  followConnection(): () => void {
    const known = networkReturns.peek();
    const stopListening = onConnectionChange((kind) => void this.#connectionChanged(kind));
    // Where there is a network again, only the back end itself can tell whether it is in reach.
    const stopPings = effect(() => {
      if (networkReturns.value > known) this.#pingSoon();
    });
    return () => {
      stopListening();
      stopPings();
    };
  }

  #pingSoon(): void {
    const since = performance.now();
    this.#nextPing ??= setTimeout(() => {
      this.#nextPing = undefined;
      void this.pingSession(since);
    }, SETTLING_TIME);
  }

  async #connectionChanged(kind: ConnectionKind): Promise<void> {
    cutReads();
    const isReachable = kind !== 'none' && (await checkInternet());
    forgetNetworkTrouble();
    if (kind === 'none') return;
    if (isReachable) noteNewNetwork();
    else {
      // Phones often find a network before anything gets through.
      noteLoss('any network');
      await nextReturn();
      noteAnswer('any network');
    }
  }
}
