import { container } from '../core/Container';
import { debugLog } from '../core/debugLog';
import { ApiClient, type Query } from './ApiClient';

export interface ConfigEntry {
  key: string;
  /** Nothing where the back end has no such row, or no longer. */
  value: string | null;
  status: string | null;
}

/** Everything has a default: a call that hangs gives its connection back to those that matter, such as a payment. */
const TIMEOUT_MS = 15_000;

/** Asks the back end for some configuration rows. Its answer says something of each; without one the map is empty. */
export function fetchConfigs(keys: readonly string[]): Promise<Map<string, ConfigEntry>> {
  return fetchEntries('/configs', keys, { key: keys.join(',') });
}

/** Nothing when no answer came. */
export async function fetchRemoteConfig(key: string): Promise<ConfigEntry | undefined> {
  return (await fetchConfigs([key])).get(key);
}

/** What the operator wants every app to know from its start on. It says nothing of the rows that it lacks. */
export function fetchDefaultAppConfigs(): Promise<Map<string, ConfigEntry>> {
  return fetchEntries('/common/default-app-configs', []);
}

async function fetchEntries(
  path: string,
  keys: readonly string[],
  query: Query = {},
): Promise<Map<string, ConfigEntry>> {
  try {
    const options = { query, forEverybody: true, timeoutMs: TIMEOUT_MS };
    const answer = await container.get(ApiClient).getJson(path, options);
    if (!Array.isArray(answer)) throw new TypeError('The configuration is no list');
    const missing = keys.map((key) => [key, { key, value: null, status: null }] as const);
    return new Map([...missing, ...readConfigEntries(answer)]);
  } catch (error) {
    debugLog(`No configuration from ${path}`, error);
    return new Map();
  }
}

/** Of two rows with one key, the later holds. */
export function readConfigEntries(answer: unknown): Map<string, ConfigEntry> {
  const rows: Partial<Record<keyof ConfigEntry, unknown>>[] = Array.isArray(answer) ? answer : [];
  return new Map(
    rows
      .filter((row) => typeof row?.key === 'string')
      .map((row) => [
        String(row.key),
        { key: String(row.key), value: asText(row.value), status: asText(row.status) },
      ]),
  );
}

function asText(value: unknown): string | null {
  if (value === null || value === undefined) return null;
  return typeof value === 'string' ? value : JSON.stringify(value);
}
