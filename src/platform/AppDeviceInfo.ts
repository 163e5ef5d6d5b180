/** Which build of the app runs on which device. */
export interface AppDeviceInfo {
  appVersion: string;
  appBuild: string;
  appName: string;
  packageName: string;
  /** Of the operating system. */
  version: string;
  os: 'android';
  platform: 'android';
  /** Empty where the browser keeps it to itself. */
  model: string;
  manufacturer: string;
  /** Made by this app and kept on the device: browsers don't tell the device's own. */
  uuid: string;
}
