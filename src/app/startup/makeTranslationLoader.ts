import { versionText } from '../../catalogue/update/versionText';
import { AppConfig } from '../../core/AppConfig';
import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { TranslationLoader } from '../../core/translations/TranslationLoader';
import { AppInfoService } from '../../platform/AppInfoService';
import { installedFile } from './installedFile';

export function makeTranslationLoader(container: Container): TranslationLoader {
  const config = container.get(AppConfig);
  const sources = {
    installed: (name: string) => textOrNothing(() => installedFile(`assets/i18n/${name}`)),
    fetched: (language: string) =>
      textOrNothing(async () => {
        const address = new URL(`/common/translations/${language}`, config.apiBaseUrl);
        // A back end that knows what came with this release needn't send all that again.
        address.searchParams.set('since', versionText(await container.get(AppInfoService).loadAppInfo()));
        return fetchedTexts(address);
      }),
  };
  return new TranslationLoader(container.get(StoreData), sources, config.defaultLang);
}

/** The texts lie at the root of the back end's address and are the same for everybody. */
async function fetchedTexts(address: URL): Promise<string> {
  const answer = await fetch(address);
  // The operator has no texts, or no longer: those of an earlier visit must not stay for ever.
  if (answer.status === 404) return '{}';
  if (answer.status !== 200) throw new Error(`The back end answered ${answer.status}`);
  return answer.text();
}

async function textOrNothing(read: () => Promise<string>): Promise<string | undefined> {
  try {
    return await read();
  } catch (error) {
    debugLog('Texts could not be had', error);
    return undefined;
  }
}
