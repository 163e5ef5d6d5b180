import type { AppDeviceInfo } from './AppDeviceInfo';

export function appVersionLabel({ appVersion = '1.0.0', appBuild = '1' }: Partial<AppDeviceInfo>): string {
  return `${appVersion}(${appBuild})`;
}
