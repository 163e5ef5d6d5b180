import { unrepeatable } from '../../backend/exchange';
import { TooLate } from '../../backend/failures';
import { noteAnswer, noteLoss } from '../../backend/networkReturns';
import { reasonOf } from '../../backend/reasonOf';
import { dataWithNewerToken, isSessionOver } from '../../backend/sessionSince';
import type { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { platformToken } from '../../core/customer';
import { debugLog } from '../../core/debugLog';
import { queryText, splitAddress } from '../../core/navigation/address';
import { encodePath } from '../../core/navigation/encodePath';
import { SettingsStore } from '../../core/SettingsStore';
import type { DataMap, StoreData } from '../../core/StoreData';
import { learnServerTime } from '../../core/serverTime';
import type { AppInfoService } from '../../platform/AppInfoService';
import { randomUuid } from '../../platform/deviceId';
import { straightText } from '../../platform/straightText';
import { readJson, scriptText, writeJson } from '../../script';
import { tellAuthor } from '../authors/tellAuthor';
import type { PlatformUser } from './currentUser';
import { readOutcome, wordsIn } from './readOutcome';

const READ_MS = 15_000;
const CALL_MS = 60_000;

/** Proves that `__userId__` is signed in: that header anybody could write. */
const PROOF = '__wuru_access_token__';

/** Who asks is for the app to say; scripts may add headers of their own. */
const APP_HEADERS =
  /^(__appid__|__appsecret__|__package_id__|__userid__|__username__|__sdkversion(name)?__|__wuru_access_token__)$/i;

/** What a script learns of a call. */
export type PlatformAnswer = Map<string, unknown>;

/** The road to the mini-app platform, which is a server of its own beside the operator's back end. */
export class PlatformClient {
  constructor(
    private readonly config: AppConfig,
    private readonly appInfo: AppInfoService,
    private readonly user: () => PlatformUser,
    private readonly storeData: StoreData,
  ) {}

  get appId(): string {
    return this.config.text('uid.id');
  }

  /** Something of this app's: "services", "libs", "info". Fails on any answer but 200. */
  async read(path: string): Promise<unknown> {
    const address = this.#address(`/api/v1/c/apps/${this.appId}/${path}`);
    return JSON.parse(await this.#exchange(address, { method: 'GET', patience: READ_MS }));
  }

  /** The same, for what may not exist: null then. */
  async find(path: string): Promise<unknown> {
    try {
      return await this.read(path);
    } catch (error) {
      if (error instanceof PlatformRefusal && error.status < 500) return null;
      throw error;
    }
  }

  /** Never fails: a report that is lost harms nobody. */
  async reportPageView(pageCode: string): Promise<void> {
    try {
      const body = JSON.stringify({ appId: this.appId, pageCode });
      const address = this.#address(`/api/v1/c/reports/${this.appId}/pages/views`);
      await this.#exchange(address, { method: 'POST', body, patience: READ_MS });
    } catch (error) {
      debugLog('A page view was not reported', error);
    }
  }

  /**
   * Runs a function of the platform, such as "school.pay", for a script; `page` is the one that asks. Gives the script
   * what became of it, whatever that is.
   */
  async call(name: string, body: unknown, options: unknown, page?: string): Promise<PlatformAnswer> {
    const [group, action] = name.split('.');
    if (!group || !action) throw new TypeError(`"${name}" names no function of the platform`);
    const dna = page === undefined ? '' : `?${queryText({ dna: `${this.appId}:${page}` })}`;
    try {
      const address = this.#address(`/api/v1/c/apps/${this.appId}/exec/${group}/${action}${dna}`);
      const request = {
        method: 'POST',
        body: body == null ? undefined : writeJson(body),
        // What scripts call may pay, and browsers repeat what breaks on the way.
        headers: { 'idempotency-key': randomUuid(), ...scriptHeaders(options) },
        patience: CALL_MS,
      };
      const answer = await this.#askAsCustomer(async (proof) => {
        const headers = { ...request.headers, ...proof };
        return readEnvelope(await this.#exchange(address, { ...request, headers }));
      });
      if (import.meta.env.DEV && answer.get('message') === `${name}?`)
        tellAuthor(page ?? 'apiCall', `the platform has no function "${name}"`);
      return answer;
    } catch (error) {
      debugLog(`${name} has failed`, error);
      const isAnswer = error instanceof PlatformRefusal;
      return failedAnswer(isAnswer ? { httpCode: error.status, message: '' } : { statusCode: 0 });
    }
  }

  /** As with the back end: a refused token has done nothing yet, and a newer one may have come meanwhile. */
  async #askAsCustomer(ask: (proof: Record<string, string>) => Promise<PlatformAnswer>) {
    const { endedLines } = this.storeData;
    const data = await this.storeData.loadStoreData();
    let answer = await ask(proofIn(data));
    const renewed = refusesToken(answer) && (await dataWithNewerToken(this.storeData, data, endedLines));
    if (renewed) answer = await ask(proofIn(renewed));
    // What it has come to is for that customer: the note of a payment tells them at the next start.
    if (endedLines !== this.storeData.endedLines) throw new TooLate();
    if (refusesToken(answer) && (await isSessionOver(this.storeData, endedLines))) {
      throw new Error('Signed out meanwhile: the browser may have sent it before, too');
    }
    return answer;
  }

  /** Scripts and pages come from here, so nobody in between may change them. */
  #address(path: string): string {
    const server = new URL(this.config.text('uid.url'));
    const isOnThisMachine = /^(localhost|127\.0\.0\.1|\[::1\])$/.test(server.hostname);
    if (server.protocol !== 'https:' && !isOnThisMachine) throw new Error('The platform needs https');
    const { path: plain, query } = splitAddress(path);
    const encoded = encodePath(plain);
    if (encoded === null) throw new Error('The address leads elsewhere');
    return server.href.replace(/\/$/, '') + encoded + (query && `?${query}`);
  }

  async #exchange(
    address: string,
    request: { method: string; body?: string; headers?: Record<string, string>; patience: number },
  ): Promise<string> {
    const { method, body, headers, patience } = request;
    debugLog(`${method} ${splitAddress(address).path}`);
    const ownHeaders = await this.#headers(headers);
    const askedAt = Date.now();
    const answer = await fetch(address, {
      method,
      body,
      headers: { ...headers, ...ownHeaders },
      // What is only read is the same for all, and the phone has it from the last time: mostly nothing has to come.
      cache: method === 'GET' ? 'no-cache' : 'no-store',
      redirect: 'error',
      // What scripts call may pay.
      ...(method === 'POST' && unrepeatable(address, body ?? '')),
      signal: AbortSignal.timeout(patience),
    }).catch((error) => {
      noteLoss(address);
      throw error;
    });
    noteAnswer(address);
    // What the phone has kept may still bear its old date.
    if (method === 'POST') learnServerTime(answer.headers.get('date'), askedAt);
    if (answer.status !== 200) throw new PlatformRefusal(answer.status);
    return answer.text();
  }

  async #headers(own: Record<string, string> = {}): Promise<Record<string, string>> {
    const { msisdn, name } = this.user();
    const { packageName } = await this.appInfo.loadAppInfo();
    const hasType = 'content-type' in own;
    return {
      ...(hasType ? {} : { 'Content-Type': 'application/json' }),
      __appId__: this.appId,
      __appSecret__: this.config.text('uid.secret'),
      __package_id__: packageName,
      __userId__: msisdn,
      __userName__: encodeURIComponent(name),
      __sdkVersion__: '>=0;<4',
      __sdkVersionName__: '2.0.0',
    };
  }
}

class PlatformRefusal extends Error {
  constructor(readonly status: number) {
    super(`The platform answered with ${status}`);
  }
}

function proofIn(data: DataMap): Record<string, string> {
  const token = platformToken.in({ data });
  return token ? { [PROOF]: token } : {};
}

function refusesToken(answer: PlatformAnswer): boolean {
  const body = answer.get('body');
  return answer.get('status') !== 'OK' && body instanceof Map && body.get('code') === 'TOKEN_EXPIRED';
}

function scriptHeaders(options: unknown): Record<string, string> {
  if (!(options instanceof Map)) return {};
  const given = options.get('headers');
  const headers = new Map<string, string>();
  for (const [name, value] of given instanceof Map ? given : []) {
    if (!APP_HEADERS.test(String(name))) headers.set(String(name).toLowerCase(), scriptText(value));
  }
  const secured = options.get('__ui_secured__') ?? null;
  if (secured !== null) {
    headers.set('__ui_secured__', `${headers.get('__ui_secured__') ?? ''};${scriptText(secured)}`);
  }
  return Object.fromEntries(headers);
}

export function failedAnswer(more: Readonly<Record<string, unknown>>): PlatformAnswer {
  const failed = {
    status: 'FAILED',
    body: null,
    headers: new Map(),
    outcome: 'unknown',
    reason: null,
    ...more,
  };
  return new Map<string, unknown>(Object.entries(failed));
}

/** Names in it may have been written by anybody: none may turn round the number that a page shows behind it. */
function readEnvelope(text: string): PlatformAnswer {
  const answer = readJson(text, straightText);
  if (!(answer instanceof Map)) throw new TypeError('The platform answered with something else');
  const field = (name: string) => answer.get(name) ?? null;
  const read: PlatformAnswer = new Map<string, unknown>([
    ['status', field('status')],
    ['httpCode', 200],
    ['body', decoded(field('data'))],
    ['message', forCustomer(field('message'))],
    ['headers', field('headers')],
    ['statusCode', field('httpCode') ?? -1],
  ]);
  const outcome = readOutcome(read);
  read.set('outcome', outcome);
  read.set('reason', outcome === 'refused' ? reasonOf(wordsIn(read), '', 'PAYMENT.REFUSED') : null);
  return read;
}

/** The platform may say something in each language. */
function forCustomer(message: unknown): unknown {
  if (!(message instanceof Map)) return message;
  const { currentLanguage, defaultLanguage } = container.get(SettingsStore);
  return message.get(currentLanguage) ?? message.get(defaultLanguage) ?? message;
}

/** The code of a voucher or a meter has more digits than a number can hold. */
const LONG_CODE = /^\d{19,}$/;

/** The function may have written its answer as JSON within the JSON. */
function decoded(data: unknown): unknown {
  if (typeof data !== 'string' || LONG_CODE.test(data)) return data;
  try {
    return readJson(data, straightText);
  } catch {
    // Then it is a text.
    return data;
  }
}
