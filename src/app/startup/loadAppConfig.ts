import { AppConfig } from '../../core/AppConfig';
import { debugLog } from '../../core/debugLog';
import type { JsonStore } from '../../platform/JsonStore';
import { installedFile } from './installedFile';

const PLACES = [
  'configs/release/prod/app.json',
  'configs/prod/app.json',
  'configs/release/app.json',
  'configs/app.json',
];
const KEPT = 'appConfig';

/** The operator's file is missing or wrong: no other try of the customer helps before that is mended. */
export class UnfitConfig extends Error {}

interface ConfigFile {
  place: string;
  text: string;
}

interface LoadedConfig {
  config: AppConfig;
  /** Whether the operator has changed something since the copy was made that this start has to do with. */
  isOutdated: Promise<boolean>;
}

/**
 * Takes the first file that exists; one that exists but can't be read stops the start. From the second visit on the app
 * starts with the copy that it has kept, and looks beside it whether there is a newer one.
 */
export async function loadAppConfig(device: JsonStore): Promise<LoadedConfig> {
  const newest = firstFile(PLACES);
  const kept = device.read(KEPT).catch(() => undefined);
  const isNewer = keepNewest(device, newest, kept);
  const config = keptConfig(await kept);
  if (config) return { config, isOutdated: isNewer };
  return { config: readConfig(await newest), isOutdated: Promise.resolve(false) };
}

/** Without any, the first place is named: that is where operators are told to put it. */
async function firstFile([place = '', ...others]: string[]): Promise<ConfigFile> {
  try {
    return { place, text: await installedFile(place) };
  } catch (error) {
    const found = others.length ? await firstFile(others).catch(() => undefined) : undefined;
    if (found) return found;
    // The network's own failures are of this kind.
    throw error instanceof TypeError ? error : new UnfitConfig((error as Error).message);
  }
}

function readConfig({ place, text }: ConfigFile): AppConfig {
  try {
    const config = new AppConfig(JSON.parse(text), location.origin);
    // No call can be made without it: whoever forgot it has to hear so now.
    void config.alphabet;
    return config;
  } catch (error) {
    throw new UnfitConfig(`${place}: ${(error as Error).message}`);
  }
}

/** Nothing at the first visit, or when this release asks for more than the last one did. */
function keptConfig(text: unknown): AppConfig | undefined {
  try {
    return typeof text === 'string' ? readConfig({ place: KEPT, text }) : undefined;
  } catch (error) {
    debugLog('The kept configuration is of no use any more', error);
    return undefined;
  }
}

/** True when the next start will have to do with another file. One that can't be read is never kept. */
async function keepNewest(
  device: JsonStore,
  newest: Promise<ConfigFile>,
  kept: Promise<unknown>,
): Promise<boolean> {
  try {
    const file = await newest;
    if (file.text === (await kept)) return false;
    readConfig(file);
    await device.update(KEPT, () => file.text);
    return true;
  } catch (error) {
    debugLog('The configuration stays as it is kept', error);
    return false;
  }
}
