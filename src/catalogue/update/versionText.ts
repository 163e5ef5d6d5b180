import type { AppDeviceInfo } from '../../platform/AppDeviceInfo';

/** The running app as the operator's version lists name it: "3.4.0-112". */
export function versionText({ appVersion, appBuild }: AppDeviceInfo): string {
  return `${appVersion}-${appBuild}`;
}
