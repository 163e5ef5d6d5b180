import { Loaded } from '../../backend/Loaded';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { inTime } from '../../core/values/inTime';
import type { AddressBook } from '../../platform/AddressBook';
import type { DeviceContact } from '../../platform/DeviceContact';
import { askToConfirm } from '../dialogs/askToConfirm';
import type { FavoritesRepository } from '../favorites/FavoritesRepository';
import { showErrorToast } from '../toasts/showErrorToast';
import { showSuccessToast } from '../toasts/showSuccessToast';
import { whileWaiting } from '../wait/showPleaseWait';
import type { DeviceContactData } from './ContactData';
import { recentContactsFrom } from './contactSources';
import { storedNumberText } from './numberText';
import { personName } from './personName';
import { shareContacts } from './shareContacts';

interface People {
  /** Out of the phone's address book. */
  shared: readonly DeviceContact[];
  /** To whom the customer has sent something. */
  recent: readonly DeviceContactData[];
}

/** The people behind a number field: recent beneficiaries and the phone's address book. */
export class ContactListStore {
  /** All at once: rows that arrive late would move under a thumb that is about to choose. */
  readonly people = new Loaded<People>(async () => {
    const contacts = inTime(this.addressBook.readContacts());
    const [shared = [], recent] = await Promise.all([contacts, this.#readRecents()]);
    return { shared, recent };
  });

  constructor(
    private readonly favoritesKey: string,
    private readonly favorites: FavoritesRepository,
    private readonly addressBook: AddressBook,
  ) {}

  /** Lets the customer share contacts, for every later field, too. Only a tap may call it. */
  async refreshContacts(): Promise<void> {
    await shareContacts(this.addressBook);
    await this.people.loadAnew();
  }

  /** Answers whether the contact is gone: a refused or failed deletion leaves it where it was. */
  async removeRecentContact(contact: DeviceContactData): Promise<boolean> {
    const { msisdn } = contact;
    const [name, number] = [personName(contact), storedNumberText(msisdn)];
    const NAME = name ? `${name} (${number})` : number;
    const isConfirmed = await askToConfirm(
      translate('CONTACT_WRAPPER.CONFIRM_DELETION', { params: { NAME } }),
      { okLabel: translate('CONFIRM') },
    );
    if (!isConfirmed) return false;
    try {
      const left = await whileWaiting(() => this.favorites.deleteFavorite(this.favoritesKey, msisdn));
      this.people.hold({ shared: [], ...this.people.value, recent: recentContactsFrom(left) });
    } catch (error) {
      debugLog('A recent contact could not be deleted', error);
      showErrorToast(translate('CONTACT_WRAPPER.RECENT_DELETION_ERROR_TOAST'));
      return false;
    }
    showSuccessToast(translate('CONTACT_WRAPPER.RECENT_DELETION_SUCCESS_TOAST'));
    return true;
  }

  /** The copy on the device comes first. A list that takes too long is shown at the next visit. */
  async #readRecents(): Promise<readonly DeviceContactData[]> {
    const key = this.favoritesKey;
    try {
      const refresh = this.favorites.hasCachedEntry(key);
      const found = this.favorites.loadFavorites(key, { refresh });
      return recentContactsFrom((await inTime(found)) ?? []);
    } catch (error) {
      debugLog('Recent contacts could not be read', error);
      return [];
    }
  }
}
