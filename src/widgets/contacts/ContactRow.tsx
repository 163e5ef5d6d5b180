import { AppIcon } from '../icons/AppIcon';
import { IconMark } from '../icons/IconMark';
import { CountryFlag } from '../images/CountryFlag';
import { ListRow } from '../sections/ListRow';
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
  const numberText = <span class={styles.number}>{number}</span>;
  const hasName = contact.showName && contact.name !== '';
  return (
    <ListRow
      mark={
        <IconMark>
          <AppIcon name="app_user" size={20} />
        </IconMark>
      }
      title={hasName ? <strong>{contact.name}</strong> : numberText}
      note={hasName && numberText}
      end={country && <CountryFlag country={country} />}
      onTap={onTap}
    />
  );
}
