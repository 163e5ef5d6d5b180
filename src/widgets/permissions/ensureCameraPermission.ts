import { translate } from '../../core/translations/translate';
import { requestCameraPermission } from '../../platform/requestCameraPermission';
import { showErrorDialog } from '../dialogs/showErrorDialog';

/** Answers whether the app may. Who has refused for good is told where to change that: no app can open those settings. */
export async function ensureCameraPermission(): Promise<boolean> {
  const status = await requestCameraPermission();
  if (status === 'blocked') void showErrorDialog(translate('PERMISSIONS.ALLOW_CAMERA'));
  return status === 'granted';
}
