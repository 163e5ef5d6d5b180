import { ApiClient } from '../../backend/ApiClient';
import { readConfigEntries } from '../../backend/fetchRemoteConfig';
import { container } from '../../core/Container';
import { Live } from '../../core/Live';
import { SettingsStore } from '../../core/SettingsStore';
import { StoreData } from '../../core/StoreData';

type LegalTexts = ReadonlyMap<string, string>;

const KEYS = 'APP_CGU,APP_LI,APP_PP';

let pending: Promise<LegalTexts | undefined> | undefined;

/** The operator's legal texts, by their keys. Nothing before they have been fetched, once a run and language. */
export function knownLegalTexts(): LegalTexts | undefined {
  return textsNow().in(container.get(StoreData));
}

export async function fetchLegalTexts(): Promise<LegalTexts | undefined> {
  const known = knownLegalTexts();
  if (known) return known;
  pending ??= askForTexts(textsNow()).finally(() => {
    pending = undefined;
  });
  return pending;
}

/** They come in the language of this moment, whatever the customer chooses meanwhile. */
async function askForTexts(known: Live<LegalTexts | undefined>): Promise<LegalTexts | undefined> {
  const answer = await container.get(ApiClient).getJson('/configs', { query: { key: KEYS } });
  const texts = new Map([...readConfigEntries(answer)].map(([key, { value }]) => [key, value ?? '']));
  if (!texts.size) return undefined;
  known.set(container.get(StoreData), texts);
  return texts;
}

/** In the customer's language. */
function textsNow(): Live<LegalTexts | undefined> {
  const name = `ABOUT_${container.get(SettingsStore).currentLanguage}`;
  return new Live(name, (held) => (held instanceof Map ? held : undefined));
}
