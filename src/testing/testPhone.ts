import type { AppDeviceInfo } from '../platform/AppDeviceInfo';

/** For tests, which run on no phone. */
export const TEST_PHONE: AppDeviceInfo = {
  appVersion: '3.4.0',
  appBuild: '1',
  appName: 'Yondo',
  packageName: 'bw.corvane.yondo',
  version: '13',
  os: 'android',
  platform: 'android',
  model: 'SM-A135F',
  manufacturer: '',
  uuid: '3f0c1d52-8d0b-4d0e-9d53-0f1f6f1f2a77',
};
