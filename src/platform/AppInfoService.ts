import { version } from '../../package.json';
import type { AppDeviceInfo } from './AppDeviceInfo';
import { deviceId } from './deviceId';
import type { JsonStore } from './JsonStore';
import { PACKAGE_NAME } from './packageName';
import { readDevice } from './readDevice';

const PACKAGE = {
  appVersion: version,
  appBuild: import.meta.env.BUILD_NUMBER,
  appName: 'Yondo',
  packageName: PACKAGE_NAME,
};

/** Tells which app runs on which device; read once. */
export class AppInfoService {
  #loading: Promise<AppDeviceInfo> | undefined;
  #loaded: AppDeviceInfo | undefined;

  constructor(private readonly store: JsonStore) {}

  loadAppInfo(): Promise<AppDeviceInfo> {
    this.#loading ??= this.#load();
    return this.#loading;
  }

  /** For callers that can't wait; the app's start has loaded it. */
  get cachedAppInfo(): AppDeviceInfo {
    if (!this.#loaded) throw new Error('The app information is not loaded yet');
    return this.#loaded;
  }

  async #load(): Promise<AppDeviceInfo> {
    const [device, uuid] = await Promise.all([readDevice(navigator), deviceId(this.store)]);
    this.#loaded = { ...PACKAGE, ...device, os: 'android', platform: 'android', uuid };
    return this.#loaded;
  }
}
