import { translate } from '../../core/translations/translate';
import { showErrorDialog } from './showErrorDialog';

/** Tells why the session is over; the customer closes the notice before anything else happens. */
export async function showSessionExpiredNotice(code: string): Promise<void> {
  await showErrorDialog(translate(code), {
    buttons: 'back',
    isDismissible: false,
    draggable: false,
  });
}
