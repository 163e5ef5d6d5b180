/*
 * Draws one person of a contact list as a tappable row: a title, the number, and at the end either
 * a flag or a tick box. Without isChosen the row is a plain choice with an optional flag; once it
 * is set, even to false, the box takes the flag's place.
 */
import { AppIcon } from '../icons/AppIcon';
import { IconMark } from '../icons/IconMark';
import { CountryFlag } from '../images/CountryFlag';
import { ListRow } from '../sections/ListRow';
import type { DeviceContactData } from './ContactData';
import styles from './ContactRow.module.css';
import { personName } from './personName';

interface ContactRowProps {
  contact: DeviceContactData;
  number: string;
  /** Whose flag is shown; none without one. */
  country?: string;
  /** Gives the row a box to tick, where several people can be chosen. */
  isChosen?: boolean;
  onTap: () => unknown;
}

export function ContactRow({ contact, number, country, isChosen, onTap }: ContactRowProps) {
  const numberText = <span class={styles.number}>{number}</span>;
  // With showName off this is false, so the number moves up into the title and no note repeats it.
  const name = contact.showName && personName({ ...contact, name: contact.displayName ?? contact.name });
  return (
    <ListRow
      mark={<IconMark icon="app_user" />}
      title={name ? <strong>{name}</strong> : numberText}
      note={name && numberText}
      end={
        isChosen === undefined ? (
          country && <CountryFlag country={country} />
        ) : (
          <span class={styles.tick}>{isChosen && <AppIcon name="check" size={16} />}</span>
        )
      }
      isOn={isChosen}
      onTap={onTap}
    />
  );
}
