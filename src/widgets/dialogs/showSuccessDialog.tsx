/*
 * Shows a message with the success drawing through `showAppDialog`. That function's own defaults
 * hold for what is left out: without options, both buttons and the receipt hint appear.
 */
import { AppImage } from '../images/AppImage';
import { type AppDialogOptions, showAppDialog } from './showAppDialog';
import type { ErrorDialogOptions } from './showErrorDialog';
import { standardLabel } from './standardLabel';

type SuccessDialogOptions = ErrorDialogOptions & Pick<AppDialogOptions, 'showReceiptHint' | 'secondMessage'>;

export function showSuccessDialog(
  message: string,
  { cancelLabel = 'Fermer', okLabel = 'Valider', ...options }: SuccessDialogOptions = {},
): Promise<boolean> {
  // `messageOnly` stays unset here, otherwise `secondMessage` and the hint would not be drawn.
  return showAppDialog(message, {
    ...options,
    cancelLabel: standardLabel(cancelLabel),
    okLabel: standardLabel(okLabel),
    image: <AppImage source="assets/v1/svg/illustration-success-emotion.svg" width={125} height={125} />,
  });
}
