import { debugLog } from '../core/debugLog';
import type { StoreData } from '../core/StoreData';
import { fieldsOf } from '../core/values/fieldReaders';
import type { AppInfoService } from '../platform/AppInfoService';
import { checkInternet } from '../platform/checkInternet';
import { type ConnectionKind, onConnectionChange } from '../platform/connection';
import type { ApiClient } from './ApiClient';
import { ApiError } from './ApiError';
import type { BackendEvents } from './BackendEvents';
import { cutReads } from './exchange';
import { nextReturn, noteAnswer, noteLoss, noteNewNetwork } from './networkReturns';
import { endNetworkTrouble, watchNetwork } from './networkTrouble';

const SETTLING_TIME = 1000;

/** Keeps the session open at the back end while the customer comes and goes, and the network with them. */
export class KeepAlive {
  #changes = 0;

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
    private readonly appInfo: AppInfoService,
    private readonly events: BackendEvents,
  ) {}

  /** True once the back end has said that the session is good. Its answer ends the network's trouble, if all was well since. */
  async pingSession(since = performance.now()): Promise<boolean> {
    const { ownNumber: msisdn } = this.storeData;
    if (!msisdn) return false;
    try {
      const { uuid: deviceId } = await this.appInfo.loadAppInfo();
      const answer = await this.api.postJson('/ping', { msisdn, deviceId }, { readsStatus: true });
      endNetworkTrouble(since);
      if (fieldsOf(answer).status === '200') return true;
      await this.events.pingRefused();
    } catch (error) {
      // A no has come by the network, too.
      if (error instanceof ApiError && error.status !== 0) endNetworkTrouble(since);
      debugLog('The keep-alive call failed', error);
    }
    return false;
  }

  /** Returns what ends it. */
  followConnection(): () => void {
    const stopListening = onConnectionChange((kind) => void this.#connectionChanged(kind));
    const stopWatching = watchNetwork((since) => this.#askAfterTrouble(since));
    return () => {
      stopListening();
      stopWatching();
    };
  }

  /** Without a session there is none to ping: that the app's own host answers has to do. */
  async #askAfterTrouble(since: number): Promise<void> {
    if (this.storeData.ownNumber) await this.pingSession(since);
    else if (await checkInternet()) endNetworkTrouble(since);
  }

  async #connectionChanged(kind: ConnectionKind): Promise<void> {
    const change = ++this.#changes;
    cutReads();
    const isReachable = kind !== 'none' && (await checkInternet());
    endNetworkTrouble();
    if (kind === 'none') return;
    if (isReachable) noteNewNetwork();
    else {
      // Phones often find a network before anything gets through.
      noteLoss('any network');
      await nextReturn();
      noteAnswer('any network');
    }
    if (change === this.#changes) setTimeout(() => void this.pingSession(), SETTLING_TIME);
  }
}
