import { effect } from '@preact/signals';
import { debugLog } from '../core/debugLog';
import { Kept } from '../core/Kept';
import type { SettingsStore } from '../core/SettingsStore';
import type { StoreData } from '../core/StoreData';
import { serverNow } from '../core/serverTime';
import { fieldsOf, textOf } from '../core/values/fieldReaders';
import { hasLength } from '../core/values/hasLength';
import { withoutSecrets } from '../core/values/withoutSecrets';
import type { Analytics } from '../platform/Analytics';
import type { PushAttributes, PushProfile, PushService } from '../platform/PushService';
import type { ApiClient } from './ApiClient';

/** By which outside services know the customer. */
const uniqueId = new Kept('userUniqueId', textOf);

export enum PushEnvironment {
  BATCH = 'BATCH',
  FIREBASE = 'FIREBASE',
  ALL = 'ALL',
}

export type EventParams = Readonly<Record<string, unknown>>;

/** Tells the push and the analytics service what happens, and about whom. */
export class EventTracker {
  constructor(
    private readonly storeData: StoreData,
    private readonly settings: SettingsStore,
    private readonly api: ApiClient,
    private readonly push: PushService,
    private readonly analytics: Analytics,
  ) {
    effect(() => this.push.updateProfile({ language: this.settings.currentLanguage }));
    // Nothing of this customer may be told of the next one.
    this.storeData.onLineEnd(() => {
      this.analytics.flush();
      this.push.endCustomer();
      this.analytics.startPerson();
    });
  }

  trackEvent(name: string, params: EventParams, target = PushEnvironment.ALL): void {
    // Scripts of published pages name what they like, and may hand over a whole form.
    const open = fieldsOf(withoutSecrets(params));
    const dated = { ...open, date: localTime(new Date(serverNow())) };
    if (target !== PushEnvironment.FIREBASE) this.push.trackEvent(name, pushAttributesFrom(dated));
    if (target !== PushEnvironment.BATCH) this.analytics.logEvent(name, withoutEmpty(dated));
  }

  trackScreen(screenName: string, screenClass: string): void {
    this.analytics.logScreen(screenName, screenClass);
  }

  /** An event of a server-drawn page, which names the services that it is for. */
  logEvent(targets: readonly string[], name: string, params: EventParams): true {
    const eventName = String(params.batch_event ?? name)
      .toLowerCase()
      .replaceAll(' ', '_');
    if (targets.includes('GA')) this.trackEvent(eventName, fieldsOf(params.ga), PushEnvironment.FIREBASE);
    if (targets.includes('BATCH')) this.trackEvent(eventName, fieldsOf(params.batch), PushEnvironment.BATCH);
    if (targets.includes('SYS') || targets.includes('SYSTEM')) {
      void this.#saveLog(name, fieldsOf(withoutSecrets(params)));
    }
    return true;
  }

  /** Before the app is closed. */
  sendNow(): void {
    this.push.flush();
    this.analytics.flush();
  }

  setPushUserData(profile: Partial<PushProfile>): void {
    const known = Object.entries(profile).filter(([, value]) => hasLength(value));
    this.push.updateProfile(Object.fromEntries(known));
  }

  /** A customer signs in: asks who that is to the push and analytics services. */
  async startCustomer(): Promise<void> {
    this.analytics.startPerson();
    await this.resumeCustomer();
  }

  /** By which outside services know the customer. What the sign-in could not have is asked for once more. */
  async userUniqueId(): Promise<string> {
    const id = uniqueId.in(this.storeData) ?? (await this.#fetchUniqueId());
    this.push.updateProfile({ identifier: id });
    this.analytics.identify(id);
    return id;
  }

  /** At the app's start: the customer is who signed in last. */
  async resumeCustomer(profile: Partial<PushProfile> = {}): Promise<void> {
    if (!this.storeData.ownNumber) return;
    this.setPushUserData(profile);
    this.push.startCustomer();
    try {
      await this.userUniqueId();
    } catch (error) {
      debugLog('The customer has no tracking id', error);
    }
  }

  async #fetchUniqueId(): Promise<string> {
    const id = textOf(fieldsOf(await this.api.getJson('/userUniqueId')).message);
    if (!id) throw new Error('The customer has no unique id');
    // While the phone writes, somebody else may sign in, who must not go by this id.
    void this.storeData.keepForCustomer(uniqueId.as(id));
    return id;
  }

  async #saveLog(name: string, params: EventParams): Promise<void> {
    const { service, data, metadata, amount, fees, txnId, status, extra } = params;
    if (typeof service !== 'string') return;
    const key = params.system_event ?? name.toUpperCase().replaceAll(' ', '_');
    const body = {
      key,
      payload: data,
      metadata: metadata ?? {},
      amount: textOrNull(amount),
      fee: textOrNull(fees),
      txnId,
      status,
      extra,
      service,
    };
    try {
      await this.api.postJson('/external/save-log', body);
    } catch (error) {
      debugLog(`The back end did not log ${key}`, error);
    }
  }
}

function pushAttributesFrom(params: EventParams): PushAttributes {
  const sent: Record<string, string | number | boolean> = {};
  for (const [name, value] of Object.entries(params)) {
    const isPlain = typeof value === 'string' || typeof value === 'number' || typeof value === 'boolean';
    if (isPlain && hasLength(value)) sent[name.toLowerCase()] = value;
  }
  return sent;
}

function withoutEmpty(params: EventParams): EventParams {
  return Object.fromEntries(Object.entries(params).filter(([, value]) => (value ?? '') !== ''));
}

function textOrNull(value: unknown): string | null {
  return value === null || value === undefined ? null : String(value);
}

/** dd-MM-yyyy HH:mm:ss */
function localTime(now: Date): string {
  const two = (value: number) => String(value).padStart(2, '0');
  const day = [two(now.getDate()), two(now.getMonth() + 1), now.getFullYear()].join('-');
  return `${day} ${[now.getHours(), now.getMinutes(), now.getSeconds()].map(two).join(':')}`;
}
