import { type ConfigEntry, fetchRemoteConfig } from './fetchRemoteConfig';
import { missingAnswer } from './missingAnswer';

/** For a page that has nothing to show without it: fails when no answer came. */
export async function needRemoteConfig(key: string): Promise<ConfigEntry> {
  const entry = await fetchRemoteConfig(key);
  if (!entry) throw missingAnswer();
  return entry;
}
