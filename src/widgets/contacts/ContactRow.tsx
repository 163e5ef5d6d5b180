import { AppIcon } from '../icons/AppIcon';
import { IconMark } from '../icons/IconMark';
import { CountryFlag } from '../images/CountryFlag';
import type { DeviceContactData } from './ContactData';
import styles from './ContactRow.module.css';

interface ContactRowProps {
  contact: DeviceContactData;
  number: string;
  /** Whose flag is shown; none without one. */
  country?: string;
  onTap: () => unknown;
}

export function ContactRow({ contact, number, country, onTap }: ContactRowProps) {
  return (
    <button type="button" class={styles.row} onClick={onTap}>
      <IconMark>
        <AppIcon name="app_user" size={20} />
      </IconMark>
      <span class={styles.texts}>
        {contact.showName && contact.name && <span class={styles.name}>{contact.name}</span>}
        <span class={styles.number}>{number}</span>
      </span>
      {country && <CountryFlag country={country} />}
    </button>
  );
}
