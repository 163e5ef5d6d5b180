import type { ApiClient, Query } from '../backend/ApiClient';
import { container } from '../core/Container';
import { SecureStore } from '../core/SecureStore';
import { SettingsStore } from '../core/SettingsStore';
import { StoreData } from '../core/StoreData';
import { DeviceVault } from '../platform/DeviceVault';
import { MemoryJsonStore } from '../platform/JsonStore';
import { PinKeeper } from '../session/pin/PinKeeper';
import { AmountFormatter } from '../widgets/format/AmountFormatter';
import { currentLocaleTag } from '../widgets/format/currentLocaleTag';
import { fakePinCalls } from './fakePinCalls';

interface Call {
  path: string;
  query?: Query;
  body?: unknown;
}

type Answers = Record<string, unknown>;

/** For tests: answers by path, from memory. An error is thrown, a function is asked; `answers` may change meanwhile. */
export function fakeBackend(answers: Answers) {
  const calls: Call[] = [];
  const answer = async (call: Call) => {
    calls.push(call);
    const given = answers[call.path];
    const value = typeof given === 'function' ? await given(call) : given;
    if (value instanceof Error) throw value;
    return value;
  };
  const api = {
    getJson: (path: string, options: { query?: Query } = {}) => answer({ path, ...options }),
    postJson: (path: string, body: unknown, options: { query?: Query } = {}) =>
      answer({ path, body, ...options }),
    ...fakePinCalls((path, body, options) => answer({ path, body, ...options })),
  } as unknown as ApiClient;
  return { api, answers, calls };
}

/** A store in memory, which the app's own functions find too. */
export async function signedInStore(data: Record<string, unknown> = {}): Promise<StoreData> {
  const storeData = new StoreData(new MemoryJsonStore(), new DeviceVault());
  container
    .bind(StoreData, () => storeData)
    .bind(SecureStore, () => new SecureStore(new MemoryJsonStore(), new DeviceVault()))
    .bind(PinKeeper, PinKeeper.make)
    .bind(SettingsStore, () => new SettingsStore(storeData, 'fr'))
    .bind(AmountFormatter, () => new AmountFormatter(storeData.liveState, currentLocaleTag));
  await storeData.keepForCustomer({ msisdn: '71000001', ...data });
  return storeData;
}

/** An answer that comes when the test sends it. */
export function lateAnswer<T>(): { answer: Promise<T>; send: (value: T) => void } {
  let send: (value: T) => void = () => {};
  const answer = new Promise<T>((resolve) => {
    send = resolve;
  });
  return { answer, send };
}
