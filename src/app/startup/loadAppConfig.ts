import { AppConfig } from '../../core/AppConfig';
import { installedFile } from './installedFile';

const PLACES = [
  'configs/release/prod/app.json',
  'configs/prod/app.json',
  'configs/release/app.json',
  'configs/app.json',
];

/** Takes the first file that exists; one that exists but can't be read stops the start. */
export async function loadAppConfig(): Promise<AppConfig> {
  return new AppConfig(JSON.parse(await firstFile(PLACES)), location.origin);
}

async function firstFile([place = '', ...others]: string[]): Promise<string> {
  try {
    return await installedFile(place);
  } catch (error) {
    if (others.length) return firstFile(others);
    throw error;
  }
}
