import type { AppConfig } from '../core/AppConfig';
import { accessToken, platformToken, renewalToken } from '../core/customer';
import { debugLog } from '../core/debugLog';
import { joinQuery, queryText } from '../core/navigation/address';
import type { DataMap, StoreData } from '../core/StoreData';
import { learnServerTime } from '../core/serverTime';
import type { AppDeviceInfo } from '../platform/AppDeviceInfo';
import type { AppInfoService } from '../platform/AppInfoService';
import { randomUuid } from '../platform/deviceId';
import { isSameSite } from '../platform/ownSite';
import { type ApiError, isOpenEnd } from './ApiError';
import type { BackendEvents } from './BackendEvents';
import { buildRequestHeaders } from './buildRequestHeaders';
import { type Exchange, exchange, openWayAhead } from './exchange';
import { FailureHandler } from './FailureHandler';
import { NoAnswer, TooLate } from './failures';
import { usingLine } from './lineUse';
import { closeCall, idOfCall, leaveOpen } from './openCalls';
import { failedEnd, type RequestRecorder } from './RequestRecorder';
import {
  type Answer,
  type DownloadedFile,
  readBase64,
  readFile,
  readJson,
  readJsonWithStatus,
} from './readAnswer';
import { type Scramble, scrambleFor } from './scrambler/scrambler';
import { dataWithNewerToken, isSessionOver } from './sessionSince';

export type Query = Readonly<Record<string, unknown>>;

interface Call extends Exchange {
  /** The answer is welcome even after a sign-out. */
  outlivesSession?: boolean;
  /** So is what is the same for all. It is asked without the session's tokens, which are most of a call's weight. */
  isForEverybody?: boolean;
  /** As it was typed, for whoever has to forget a wrong one. */
  pin?: string;
  hasOtherPin?: boolean;
}

/** Made anew for each sending where it carries a PIN; what goes only once keeps its id. */
type Plan = Call | ((scramble: Scramble) => Call);

/** Who asks, as one call finds it: its PIN is hidden with the very token that its headers carry. */
interface Asker {
  data: DataMap;
  app: AppDeviceInfo;
}

/**
 * For calls that change something: whoever answers does it once, however often the browser sends it, or the customer
 * after a lost answer. "UNTIL_LISTED" is for what may be wanted anew as soon as a list has told how it ended; an `id` is for
 * callers who remember it longer than this run of the app.
 */
type OnlyOnce = boolean | 'UNTIL_LISTED' | { id: string };

interface GetOptions {
  query?: Query;
  timeoutMs?: number;
  /** For what is the same whoever is signed in: the answer is welcome even after a sign-out. */
  forEverybody?: boolean;
  onlyOnce?: OnlyOnce;
}

interface PostOptions {
  query?: Query;
  timeoutMs?: number;
  onlyOnce?: OnlyOnce;
  /** The caller tells by the `status` in the answer what has become of it; for all others 400 and more is a failure. */
  readsStatus?: boolean;
}

const TIMEOUT = 60_000;

/** The one road to the operator's back end. Every failure is an `ApiError`. */
export class ApiClient {
  recorder: RequestRecorder | undefined;
  #failures: FailureHandler;

  constructor(
    private readonly config: AppConfig,
    private readonly storeData: StoreData,
    private readonly appInfo: AppInfoService,
    events: BackendEvents,
  ) {
    this.#failures = new FailureHandler(storeData, events);
  }

  getJson(path: string, options: GetOptions = {}): Promise<unknown> {
    const { query, timeoutMs = TIMEOUT, forEverybody, onlyOnce } = options;
    const call = { method: 'GET', url: this.#address(path, query), timeoutMs } as const;
    if (onlyOnce) return this.#callOnce(call, onlyOnce);
    return this.#call({ ...call, isForEverybody: forEverybody }, readJson);
  }

  /**
   * `onlyOnce` is for what must not be done twice; its answer is told even after a sign-out. Money and new PINs have
   * `sendOnce`.
   */
  postJson(path: string, body: unknown, options: PostOptions = {}): Promise<unknown> {
    const { query, timeoutMs = TIMEOUT, onlyOnce, readsStatus } = options;
    const call = { method: 'POST', url: this.#address(path, query), body, timeoutMs } as const;
    const read = readsStatus ? readJsonWithStatus : readJson;
    return onlyOnce
      ? this.#callOnce({ ...call, outlivesSession: true }, onlyOnce, read)
      : this.#call(call, read);
  }

  /** For calls that carry a PIN, as it was typed. They go out once: a wrong one sent three times blocks the account. */
  postWithPin(
    path: string,
    makeBody: (scramble: Scramble) => object,
    { query }: { query?: Query } = {},
  ): Promise<unknown> {
    const rules = { timeoutMs: TIMEOUT, once: randomUuid() };
    const call = { method: 'POST', url: this.#address(path, query), ...rules } as const;
    return this.#call((scramble) => ({ ...call, body: makeBody(scramble) }), readJson);
  }

  /** The same, for a call that takes the PIN with its address. */
  getWithPin(path: string, makeQuery: (scramble: Scramble) => Query): Promise<unknown> {
    const call = { method: 'GET', timeoutMs: TIMEOUT, once: randomUuid() } as const;
    return this.#call((scramble) => ({ ...call, url: this.#address(path, makeQuery(scramble)) }), readJson);
  }

  /** Only for `sendOnce`. What became of it is told whatever happens, a sign-out included. */
  postOnce<T>(
    makeCall: (scramble: Scramble) => { path: string; body: object; id?: string; hasOtherPin?: boolean },
    read: (answer: Answer) => T,
  ): Promise<T> {
    const ownId = randomUuid();
    return this.#call((scramble) => {
      const { path, body, id = ownId, hasOtherPin } = makeCall(scramble);
      const rules = { timeoutMs: TIMEOUT, once: id, outlivesSession: true, hasOtherPin };
      return { method: 'POST', url: this.#address(path), body, ...rules };
    }, read);
  }

  putJson(path: string, body: unknown): Promise<unknown> {
    return this.#call({ method: 'PUT', url: this.#address(path), body, timeoutMs: TIMEOUT }, readJson);
  }

  /** Browsers repeat it by themselves: the second one must not be told that there is nothing left to delete. */
  deleteJson(path: string, { query }: { query?: Query } = {}): Promise<unknown> {
    const call = { method: 'DELETE', url: this.#address(path, query), timeoutMs: TIMEOUT } as const;
    return this.#callOnce(call, 'UNTIL_LISTED');
  }

  /** Takes any address; only the back end is told who asks. */
  async downloadBytes(url: string): Promise<DownloadedFile | { error: string }> {
    try {
      return await this.#call({ method: 'GET', url }, readFile);
    } catch (error) {
      return { error: (error as Error).message };
    }
  }

  /** For answers that are a file in Base64. */
  postForBytes(path: string, body: unknown): Promise<Uint8Array> {
    return this.#call({ method: 'POST', url: this.#address(path), body }, readBase64);
  }

  /** For whoever is about to send what may go out only once, such as a payment or a PIN: the first one goes sooner then. */
  openWayAhead(): void {
    void openWayAhead(this.config.apiBaseUrl);
  }

  /** For failures on another road, such as the mini-app platform's: the app learns of a blocked customer there, too. */
  explain(failure: unknown, pin?: string): Promise<ApiError> {
    return this.#failures.handleError(failure, undefined, { pin });
  }

  #address(path: string, query: Query = {}): string {
    return joinQuery(`${this.config.apiBaseUrl}/${path.replace(/^\/+/, '')}`, queryText(query));
  }

  /** Whoever asks again after a lost answer gets that answer, and not a second deed, or a no to it. */
  async #callOnce(call: Call, onlyOnce: OnlyOnce, read = readJson): Promise<unknown> {
    if (typeof onlyOnce === 'object') return this.#call({ ...call, once: onlyOnce.id }, read);
    const { method, url, body } = call;
    const deed = JSON.stringify([this.storeData.endedLines, method, url, body]);
    const isListed = onlyOnce === 'UNTIL_LISTED';
    const once = idOfCall(deed, isListed);
    try {
      const answer = await this.#call({ ...call, once }, read);
      closeCall(deed);
      return answer;
    } catch (error) {
      if (isOpenEnd(error)) leaveOpen(deed, once, isListed);
      else closeCall(deed);
      throw error;
    }
  }

  async #call<T>(plan: Plan, read: (answer: Answer) => T): Promise<T> {
    await this.storeData.loadStoreData();
    const { endedLines } = this.storeData;
    let { session } = this.#failures;
    let call: Call | undefined;
    let finish: ReturnType<RequestRecorder['recordRequest']> | undefined;
    try {
      const app = await this.appInfo.loadAppInfo();
      // As it is now: the token may change while the call is on its way.
      const data = await this.storeData.loadStoreData();
      call = this.#callFor(plan, { data, app });
      // Whoever is shown no token can't say that it is over.
      const showsToken = this.#isOurs(call) && !call.isForEverybody;
      if (!showsToken) session = undefined;
      finish = this.#record(call);
      let answer = await this.#send(call, { data, app });
      const renewed =
        showsToken && refusesToken(answer) && (await dataWithNewerToken(this.storeData, data, endedLines));
      if (renewed) {
        session = this.#failures.session;
        answer = await this.#send(this.#callFor(plan, { data: renewed, app }), { data: renewed, app });
      }
      if (call.once && refusesCaller(answer) && (await isSessionOver(this.storeData, endedLines))) {
        throw new NoAnswer('Signed out meanwhile: the browser may have sent it before, too');
      }
      const result = read(answer);
      finish?.({ state: 'SUCCESS', status: 200 });
      return result;
    } catch (failure) {
      finish?.(failedEnd(failure));
      const isForgotten = endedLines !== this.storeData.endedLines;
      throw await this.#failures.handleError(failure, session, { ...call, isForgotten });
    }
  }

  #callFor(plan: Plan, { data, app }: Asker): Call {
    if (typeof plan !== 'function') return plan;
    const scramble = scrambleFor(data, app.uuid, this.config.alphabet);
    // Where there are several, the first one proves who asks.
    let pin: string | undefined;
    const call = plan((secret) => {
      pin ??= secret;
      return scramble(secret);
    });
    return { ...call, pin };
  }

  #record({ method, url }: Call) {
    // A query may carry a sign-in token.
    const address = url.replace(/\?.*/s, '');
    debugLog(`${method} ${address}`);
    return this.recorder?.recordRequest(method, address);
  }

  #isOurs({ url }: Call): boolean {
    return isSameSite(url, this.config.apiBaseUrl);
  }

  async #send(call: Call, { data, app }: Asker): Promise<Answer> {
    if (!this.#isOurs(call)) return exchange(call);
    const { endedSessions, endedLines, liveState } = this.storeData;
    const session = { data, liveState };
    const headers = buildRequestHeaders({ config: this.config, session, app, isOpen: call.isForEverybody });
    const askedAt = Date.now();
    const answer = await usingLine(exchange(call, headers));
    learnServerTime(answer.headers.get('date'), askedAt);
    if (endedSessions === this.storeData.endedSessions) this.#captureSessionTokens(answer.headers);
    // Nobody else may see what this customer has asked for.
    const isWelcome = call.outlivesSession || call.isForEverybody;
    if (endedLines !== this.storeData.endedLines && !isWelcome) throw new TooLate();
    return answer;
  }

  /** The back end renews the session's tokens with any answer. */
  #captureSessionTokens(headers: Headers): void {
    const access = headers.get('__set_wuru_token__');
    const refresh = headers.get('__wuru_access_refresh_token__');
    if (!access && !refresh) return;
    // They count at once: the answer doesn't wait until they are stored.
    void this.storeData.keepForCustomer({
      ...(access && { ...accessToken.as(access), ...platformToken.as(access) }),
      ...(refresh && renewalToken.as(refresh)),
    });
  }
}

/** Whatever the call has done before, when it came for the first time. */
function refusesCaller(answer: Answer): boolean {
  return [401, 403].includes(answer.status) || refusesToken(answer);
}

/** A call with an outdated token has done nothing yet. */
function refusesToken({ status, data }: Answer): boolean {
  return status !== 200 && new TextDecoder().decode(data).includes('CODE:TOKEN_EXPIRED');
}
