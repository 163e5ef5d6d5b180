import { container } from '../core/Container';
import { debugLog } from '../core/debugLog';
import { ApiClient, type Query } from './ApiClient';

export interface ConfigEntry {
  key: string;
  value: string | null;
  status: string | null;
}

/** Asks the back end for some configuration rows; an empty map when they can't be had. */
export function fetchConfigs(keys: readonly string[]): Promise<Map<string, ConfigEntry>> {
  return fetchEntries('/configs', { key: keys.join(',') });
}

export async function fetchRemoteConfig(key: string): Promise<ConfigEntry | undefined> {
  return (await fetchConfigs([key])).values().next().value;
}

/** What the operator wants every app to know from its start on. */
export function fetchDefaultAppConfigs(): Promise<Map<string, ConfigEntry>> {
  return fetchEntries('/common/default-app-configs');
}

async function fetchEntries(path: string, query: Query = {}): Promise<Map<string, ConfigEntry>> {
  try {
    return readConfigEntries(await container.get(ApiClient).getJson(path, { query, forEverybody: true }));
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
