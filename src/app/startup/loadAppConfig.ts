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

async function firstFile([place = '', ...others]: string[]): Promise<string> {
  try {
    return await installedFile(place);
  } catch (error) {
    if (others.length) return firstFile(others);
    throw error;
  }
}

function readConfig(text: string): AppConfig {
  const config = new AppConfig(JSON.parse(text), location.origin);
  // No call can be made without it: whoever forgot it has to hear so now.
  void config.alphabet;
  return config;
}

/** Nothing at the first visit, or when this release asks for more than the last one did. */
function keptConfig(text: unknown): AppConfig | undefined {
  try {
    return typeof text === 'string' ? readConfig(text) : undefined;
  } catch (error) {
    debugLog('The kept configuration is of no use any more', error);
    return undefined;
  }
}

/** True when the next start will have to do with another file. One that can't be read is never kept. */
async function keepNewest(
  device: JsonStore,
  newest: Promise<string>,
  kept: Promise<unknown>,
): Promise<boolean> {
  try {
    const text = await newest;
    if (text === (await kept)) return false;
    readConfig(text);
    await device.update(KEPT, () => text);
    return true;
  } catch (error) {
    debugLog('The configuration stays as it is kept', error);
    return false;
  }
}
