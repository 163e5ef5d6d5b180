import type { AppConfig } from '../core/AppConfig';
import { debugLog } from '../core/debugLog';
import { joinQuery, queryText } from '../core/navigation/address';
import type { StoreData } from '../core/StoreData';
import { learnServerTime } from '../core/serverTime';
import { translate } from '../core/translations/translate';
import type { AppInfoService } from '../platform/AppInfoService';
import type { BackendEvents } from './BackendEvents';
import { buildRequestHeaders } from './buildRequestHeaders';
import { FailureHandler } from './FailureHandler';
import { NoAnswer, Refusal } from './failures';
import { failedEnd, type RequestRecorder } from './RequestRecorder';
import { type Answer, type DownloadedFile, readBase64, readFile, readJson } from './readAnswer';

export type Query = Readonly<Record<string, unknown>>;

interface Call {
  method: 'GET' | 'POST' | 'PUT' | 'DELETE';
  url: string;
  body?: unknown;
  /** Without one, the call waits as long as it takes. */
  timeoutMs?: number;
  onlyOnce?: boolean;
  forEverybody?: boolean;
}

interface GetOptions {
  query?: Query;
  timeoutMs?: number;
  /** For what is the same whoever is signed in: the answer is welcome even after a sign-out. */
  forEverybody?: boolean;
}

interface PostOptions {
  query?: Query;
  /** For what must not be done twice. */
  onlyOnce?: boolean;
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
    const { query, timeoutMs = TIMEOUT, forEverybody } = options;
    return this.#call({ method: 'GET', url: this.#address(path, query), timeoutMs, forEverybody }, readJson);
  }

  postJson(path: string, body: unknown, { query, onlyOnce }: PostOptions = {}): Promise<unknown> {
    return this.#call(
      { method: 'POST', url: this.#address(path, query), body, timeoutMs: TIMEOUT, onlyOnce },
      readJson,
    );
  }

  putJson(path: string, body: unknown): Promise<unknown> {
    return this.#call({ method: 'PUT', url: this.#address(path), body, timeoutMs: TIMEOUT }, readJson);
  }

  deleteJson(path: string, { query }: { query?: Query } = {}): Promise<unknown> {
    return this.#call({ method: 'DELETE', url: this.#address(path, query), timeoutMs: TIMEOUT }, readJson);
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

  #address(path: string, query: Query = {}): string {
    return joinQuery(`${this.config.apiBaseUrl}/${path.replace(/^\/+/, '')}`, queryText(query));
  }

  async #call<T>(call: Call, read: (answer: Answer) => T): Promise<T> {
    // A query may carry a sign-in token.
    const address = call.url.replace(/\?.*/s, '');
    debugLog(`${call.method} ${address}`);
    const finish = this.recorder?.recordRequest(call.method, address);
    await this.storeData.loadStoreData();
    const { session } = this.#failures;
    try {
      const result = read(await this.#send(call));
      finish?.({ state: 'SUCCESS', status: 200 });
      return result;
    } catch (failure) {
      finish?.(failedEnd(failure));
      throw await this.#failures.handleError(failure, session);
    }
  }

  async #send(call: Call): Promise<Answer> {
    const isOurs = call.url.startsWith(`${new URL(this.config.apiBaseUrl).origin}/`);
    if (!isOurs) return exchange(call);
    const { endedSessions } = this.storeData;
    const app = await this.appInfo.loadAppInfo();
    const headers = buildRequestHeaders({ config: this.config, session: this.storeData, app });
    const askedAt = Date.now();
    const answer = await exchange(call, headers);
    learnServerTime(answer.headers.get('date'), askedAt);
    if (endedSessions === this.storeData.endedSessions) await this.#captureSessionTokens(answer.headers);
    // Nobody else may see what this customer has asked for. Only what became of money is told whatever happens.
    else if (!call.forEverybody && !call.onlyOnce) throw sessionOver();
    return answer;
  }

  /** The back end renews the session's tokens with any answer. */
  async #captureSessionTokens(headers: Headers): Promise<void> {
    const access = headers.get('__set_wuru_token__');
    const refresh = headers.get('__wuru_access_refresh_token__');
    if (!access && !refresh) return;
    await this.storeData.updateStoreData({
      ...(access && { accessToken: access, __wuru_access_token__: access }),
      ...(refresh && { __wuru_access_refresh_token__: refresh }),
    });
  }
}

function sessionOver(): Refusal {
  return new Refusal(`CODE:TOKEN_EXPIRED;MESSAGE:${translate('TOKEN_EXPIRED')}`, 401);
}

async function exchange(
  { method, url, body, timeoutMs, onlyOnce }: Call,
  headers?: Record<string, string>,
): Promise<Answer & { headers: Headers }> {
  const abort = new AbortController();
  const timer = timeoutMs ? setTimeout(() => abort.abort(), timeoutMs) : undefined;
  try {
    const response = await fetch(url, {
      method,
      headers,
      body: body === undefined ? undefined : JSON.stringify(body),
      cache: 'no-store',
      // When a connection that was kept from earlier calls breaks, browsers send the call again by themselves, a POST
      // too. Calls without credentials don't share those connections, and the back end closes theirs after each.
      credentials: onlyOnce ? 'omit' : 'same-origin',
      signal: abort.signal,
    });
    return {
      status: response.status,
      headers: response.headers,
      contentType: response.headers.get('content-type'),
      data: new Uint8Array(await response.arrayBuffer()),
    };
  } catch (error) {
    throw new NoAnswer(error);
  } finally {
    clearTimeout(timer);
  }
}
