import { translate } from '../../core/translations/translate';
import { hasContactPicker } from '../../platform/AddressBook';
import { AppIcon } from '../icons/AppIcon';
import { ActionButton } from '../sheets/ActionButton';

/** Browsers hand out no address book: the customer chooses from it, or imports a copy. */
export function ShareContactsButton({ onTap }: { onTap: () => unknown }) {
  const label = hasContactPicker() ? 'CONTACT_WRAPPER.SHARE_CONTACTS' : 'CONTACT_WRAPPER.IMPORT_CONTACTS';
  return <ActionButton icon={<AppIcon name="contacts" size={20} />} label={translate(label)} onTap={onTap} />;
}
