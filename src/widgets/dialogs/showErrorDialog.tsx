/*
 * Shows a message with the error drawing through `showAppDialog`, with `back` as its buttons
 * unless the caller chooses others.
 */
import { AppImage } from '../images/AppImage';
import { type AppDialogOptions, showAppDialog } from './showAppDialog';
import { standardLabel } from './standardLabel';

export type ErrorDialogOptions = Pick<
  AppDialogOptions,
  'cancelLabel' | 'onCancel' | 'onOk' | 'buttons' | 'isDismissible' | 'draggable' | 'okLabel'
>;

export function showErrorDialog(
  message: string,
  { cancelLabel = 'Fermer', okLabel = 'Valider', buttons = 'back', ...options }: ErrorDialogOptions = {},
): Promise<boolean> {
  // The caller's options come first, so they can't replace the drawing or `messageOnly`, which
  // also keeps the receipt hint away when both buttons are shown.
  return showAppDialog(message, {
    ...options,
    buttons,
    cancelLabel: standardLabel(cancelLabel),
    okLabel: standardLabel(okLabel),
    image: <AppImage source="assets/v1/svg/illustration-error-emotion.svg" width={160} height={160} />,
    messageOnly: true,
  });
}
