import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import type { AddressBook } from '../../platform/AddressBook';
import type { DeviceContact } from '../../platform/DeviceContact';
import { showErrorToast } from '../toasts/showErrorToast';

/** Lets the customer share contacts, and gives all that the app knows then. Only a tap may call it. */
export async function shareContacts(book: AddressBook): Promise<readonly DeviceContact[]> {
  try {
    if (!(await book.shareContacts())) showErrorToast(translate('CONTACT_WRAPPER.NO_NUMBERS'));
  } catch (error) {
    debugLog('No contacts could be taken over', error);
    showErrorToast(translate('CONTACT_WRAPPER.IMPORT_FAILED'));
  }
  return book.readContacts();
}
