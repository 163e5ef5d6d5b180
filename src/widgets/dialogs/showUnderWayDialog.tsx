import { translate } from '../../core/translations/translate';
import { AppImage } from '../images/AppImage';
import { showAppDialog } from './showAppDialog';
import type { ErrorDialogOptions } from './showErrorDialog';

/** Something takes its time, and nothing is wrong with that. Answers as `showErrorDialog` does. */
export function showUnderWayDialog(message: string, options: ErrorDialogOptions = {}): Promise<boolean> {
  return showAppDialog(message, {
    buttons: 'back',
    cancelLabel: translate('CLOSE'),
    ...options,
    image: <AppImage source="assets/v1/svg/illustration-coming-soon.svg" width={160} height={160} />,
    messageOnly: true,
  });
}
