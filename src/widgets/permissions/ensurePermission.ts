import { translate } from '../../core/translations/translate';
import { type Permission, requestPermission } from '../../platform/requestPermission';
import { showErrorDialog } from '../dialogs/showErrorDialog';

const HOW_TO_ALLOW = { camera: 'PERMISSIONS.ALLOW_CAMERA', location: 'PERMISSIONS.ALLOW_LOCATION' } as const;

/** Answers whether the app may. Who has refused for good is told where to change that: no app can open those settings. */
export async function ensurePermission(permission: Permission): Promise<boolean> {
  const status = await requestPermission(permission);
  if (status === 'blocked') void showErrorDialog(translate(HOW_TO_ALLOW[permission]));
  return status === 'granted';
}

export function ensureCameraPermission(): Promise<boolean> {
  return ensurePermission('camera');
}
