import { readFileSync, writeFileSync } from 'node:fs';
import type { BrowserContext, Page } from 'playwright-core';
import type { Sandbox } from '../../sandbox/startSandbox';

/** What the app has written down on a phone. */
interface Memory {
  version: number;
  tables: string[];
  /** By name, and readable: the app seals at its next start what it finds open. */
  values: Record<string, unknown>;
}

/** A phone on which somebody has signed in. */
interface KnownPhone {
  msisdn: string;
  /** Where its app came from. */
  url: string;
  memory: Memory;
}

/**
 * Signing in takes longer than most of what tests do afterwards. One phone does it for a whole run, and the others go on
 * from there.
 */
export async function rememberPhone(page: Page, { url }: Sandbox, file: string): Promise<void> {
  await page.waitForLoadState('networkidle');
  const memory = await page.evaluate(readMemory);
  const { msisdn } = memory.values.nerio as { msisdn: string };
  writeFileSync(file, JSON.stringify({ msisdn, url, memory } satisfies KnownPhone));
  process.env.YONDO_PHONE = file;
}

/** Makes a phone one on which the customer has signed in before. False when no phone is known that could tell how. */
export async function recallPhone(
  context: BrowserContext,
  { url, world }: Sandbox,
  msisdn: string,
): Promise<boolean> {
  if (!process.env.YONDO_PHONE) return false;
  const written = readFileSync(process.env.YONDO_PHONE, 'utf8');
  const known: KnownPhone = JSON.parse(written);
  if (known.msisdn !== msisdn) return false;
  const { nerio, 'device-id': deviceId } = known.memory.values as {
    nerio: { accessToken: string };
    'device-id': string;
  };
  const { token } = world.sessions.start(world.customer(msisdn), deviceId);
  const own: KnownPhone = JSON.parse(written.replaceAll(known.url, url).replaceAll(nerio.accessToken, token));
  await context.addInitScript(writeMemory, own.memory);
  return true;
}

/** What a phone has written down under a name: it is there after a restart. Looking leaves no trace. */
export async function keptOnPhone(page: Page, name: string): Promise<unknown> {
  return (await page.evaluate(readMemory)).values[name];
}

/** Runs in the page. */
async function readMemory(): Promise<Memory> {
  const resultOf = <T>(request: IDBRequest<T>) =>
    new Promise<T>((resolve, reject) => {
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => reject(request.error);
    });
  const opening = indexedDB.open('yondo');
  // There is none yet: an empty one would keep the app from making its own.
  opening.onupgradeneeded = () => opening.transaction?.abort();
  const database = await resultOf(opening).catch(() => undefined);
  if (!database) return { version: 0, tables: [], values: {} };
  const tableOf = (name: string) => database.transaction(name).objectStore(name);
  const key = await resultOf<CryptoKey>(tableOf('keys').get('device-key'));
  const readable = async (value: unknown): Promise<unknown> => {
    if (value?.constructor !== Object) return value;
    const { sealed, isJson, iv, data } = value as Record<string, BufferSource>;
    if (!sealed) return readableAll(value);
    const text = new TextDecoder().decode(
      await crypto.subtle.decrypt({ name: 'AES-GCM', iv: iv! }, key, data!),
    );
    return isJson ? JSON.parse(text) : text;
  };
  const readableAll = async (values: object) => {
    const all = Object.entries(values).map(async ([name, value]) => [name, await readable(value)]);
    return Object.fromEntries(await Promise.all(all));
  };
  // At one moment: the app may be writing.
  const rows = tableOf('values');
  const [names, stored] = await Promise.all([resultOf(rows.getAllKeys()), resultOf(rows.getAll())]);
  const { version, objectStoreNames } = database;
  database.close();
  const values = await readableAll(
    Object.fromEntries(names.map((name, place) => [String(name), stored[place]])),
  );
  return { version, tables: [...objectStoreNames], values };
}

/** Runs in the page, before the app does: what it opens then is there already. */
function writeMemory({ version, tables, values }: Memory): void {
  if (!location.host) return;
  const request = indexedDB.open('yondo', version);
  request.onupgradeneeded = () => {
    for (const table of tables) request.result.createObjectStore(table);
    const rows = request.transaction?.objectStore('values');
    for (const [name, value] of Object.entries(values)) rows?.put(value, name);
  };
  request.onsuccess = () => request.result.close();
}
