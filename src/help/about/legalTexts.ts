import { ApiClient } from '../../backend/ApiClient';
import { readConfigEntries } from '../../backend/fetchRemoteConfig';
import { container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';
import { StoreData } from '../../core/StoreData';

type LegalTexts = ReadonlyMap<string, string>;

const KEYS = 'APP_CGU,APP_LI,APP_PP';

let pending: Promise<LegalTexts | undefined> | undefined;

/** The operator's legal texts, by their keys. Nothing before they have been fetched, once a run and language. */
export function knownLegalTexts(): LegalTexts | undefined {
  return container.get(StoreData).liveState.getLiveValue(liveKey());
}

export async function fetchLegalTexts(): Promise<LegalTexts | undefined> {
  const known = knownLegalTexts();
  if (known) return known;
  pending ??= askForTexts(liveKey()).finally(() => {
    pending = undefined;
  });
  return pending;
}

/** They come in the language of this moment, whatever the customer chooses meanwhile. */
async function askForTexts(key: string): Promise<LegalTexts | undefined> {
  const answer = await container.get(ApiClient).getJson('/configs', { query: { key: KEYS } });
  const texts = new Map([...readConfigEntries(answer)].map(([key, { value }]) => [key, value ?? '']));
  if (!texts.size) return undefined;
  container.get(StoreData).liveState.setLiveValue(key, texts);
  return texts;
}

function liveKey(): string {
  return `ABOUT_${container.get(SettingsStore).currentLanguage}`;
}
