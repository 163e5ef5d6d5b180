import { AppIcon } from '../icons/AppIcon';
import { CountryFlag } from '../images/CountryFlag';
import type { DeviceContactData } from './ContactData';
import styles from './ContactRow.module.css';

interface ContactRowProps {
  contact: DeviceContactData;
  /** Whose flag is shown; none without one. */
  country?: string;
  onTap: () => unknown;
}

export function ContactRow({ contact, country, onTap }: ContactRowProps) {
  return (
    <button type="button" class={styles.row} onClick={onTap}>
      <span class={styles.avatar}>
        <AppIcon name="app_user" size={18} />
      </span>
      <span class={styles.texts}>
        {contact.showName && contact.name && <span class={styles.name}>{contact.name}</span>}
        <span class={styles.number}>{contact.msisdn}</span>
      </span>
      {country && <CountryFlag country={country} />}
    </button>
  );
}
