/*
 * Draws the people to choose from in sections, and hands the chosen one to the page. The store
 * loads recent contacts and the address book together; from them come, in this order, the fitting
 * contacts of the phone, the customer's own lines and the sections, each step remembered until its
 * input changes. A tap on a row settles on one number before the page hears of it. Deleting and
 * sharing go through the store, whose people the list is drawn from.
 */
import { useEffect, useMemo } from 'preact/hooks';
import type { CountryEntry } from '../../backend/config/parseCorridors';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { AddressBook } from '../../platform/AddressBook';
import { FavoritesRepository } from '../favorites/FavoritesRepository';
import { HeaderButton } from '../frames/HeaderButton';
import { ResultCount } from '../sections/ResultCount';
import { useStore } from '../useStore';
import { Spinner } from '../wait/Spinner';
import type { DeviceContactData } from './ContactData';
import styles from './ContactList.module.css';
import { ContactListStore } from './ContactListStore';
import { ContactRow } from './ContactRow';
import { contactSections } from './contactSections';
import { ownNumberContacts } from './contactSources';
import { buildDeviceContactList } from './deviceContacts';
import { storedNumberText } from './numberText';
import { personName } from './personName';
import { pickContactNumber } from './pickContactNumber';
import { ShareContactsButton } from './ShareContactsButton';
import { SlidingRow } from './SlidingRow';
import { useGrowingList } from './useGrowingList';

interface ContactListProps {
  /** The list of favourites that holds the recent beneficiaries. */
  favoritesKey: string;
  /** A regular expression that the customer's own numbers and those of the address book must match. */
  numberPattern: string;
  /**
   * May be a new array at each drawing: only the dialling codes and country letters in it are
   * compared, so a change in anything else doesn't rebuild the lists.
   */
  corridors?: readonly CountryEntry[];
  /** The dialling code of the country chosen on the page. */
  countryCode?: string;
  /** What the list is searched for. */
  searchText?: string;
  /** The customer's own, where they are offered too. */
  ownNumbers?: readonly string[];
  /**
   * Called once a single number is settled, with that number in the contact's msisdn. A promise
   * that it returns is awaited.
   */
  onSelect: (contact: DeviceContactData) => unknown;
}

/**
 * Stands outside the component so that its empty lists are the same objects at each drawing. New
 * ones would make the steps below run again each time while people load.
 */
const NOBODY = { shared: [], recent: [] };

/** The list beneath a number field, from which a beneficiary is picked. It scrolls by itself in a box of fixed height. */
export function ContactList(props: ContactListProps) {
  const {
    favoritesKey,
    numberPattern,
    corridors,
    countryCode,
    searchText = '',
    ownNumbers = [],
    onSelect,
  } = props;
  const store = useStore(
    () => new ContactListStore(favoritesKey, container.get(FavoritesRepository), container.get(AddressBook)),
  );
  // An effect may return only a clean-up function, so void drops the promise.
  useEffect(() => void store.people.load(), [store]);

  // Pages make this list anew at each drawing; to go through a thousand people at each digit typed would take too long.
  const countries = corridors?.map(({ initial, country }) => initial + country).join();
  const { shared, recent } = store.people.value ?? NOBODY;
  // The countries stand in for the corridors as one string, such as "267bw", because a new array
  // with the same content would count as a change.
  const deviceContacts = useMemo(
    () => buildDeviceContactList(shared, numberPattern, corridors),
    [shared, numberPattern, countries],
  );
  // Recent contacts and those of the phone are passed along to name the customer's lines: 71000004
  // becomes "Maman" if she is in the address book. The numbers are joined for the comparison,
  // since the default is a new empty array at each drawing.
  const own = useMemo(
    () => ownNumberContacts(ownNumbers, numberPattern, [...recent, ...deviceContacts]),
    [ownNumbers.join(), numberPattern, recent, deviceContacts],
  );
  const sections = useMemo(
    () => contactSections({ searchText, own, recents: recent, deviceContacts, countryCode, corridors }),
    [searchText, own, recent, deviceContacts, countryCode, countries],
  );
  // A search shows no spinner: it works with whoever is there, and a typed number needs nobody
  // loaded.
  const isWaiting = !store.people.value && !searchText;
  const isNobody = !sections.length && Boolean(searchText);
  // The count limits each section by itself, not the list as a whole. The mark lies behind the
  // last section.
  const { count, markEnd } = useGrowingList(searchText, deviceContacts.length);

  // Where no number comes back, nothing is chosen and the list stays as it is. Waiting for the
  // page lets the tap count as unfinished until the page is done.
  const select = async (contact: DeviceContactData) => {
    const picked = await pickContactNumber(contact, corridors);
    if (!picked) return;
    await onSelect(picked);
  };

  // Sharing is offered when a search finds nobody, or when loading is over and the phone has given
  // no fitting contact. If it gave some but none fits, such as 31000009 against "^7", a text says
  // so above the button. The number of results is told only during a search.
  return (
    <div class={styles.wrapper}>
      <ResultCount count={searchText ? sections.flatMap(({ contacts }) => contacts).length : 0} />
      <div class={styles.list}>
        {sections.map(({ kind, title, contacts }) => (
          <section key={kind} aria-label={title}>
            {/* The customer's own rows say so themselves: a heading of one word over them looks like a button. */}
            {kind !== 'own' && (
              <header class={styles.header}>
                <h2>{title}</h2>
                {kind === 'device' && (
                  <HeaderButton
                    icon="add"
                    label={translate('CONTACT_WRAPPER.REFRESH')}
                    onTap={() => store.refreshContacts()}
                    color="var(--color-primary-text)"
                  />
                )}
              </header>
            )}
            <ul>
              {contacts.slice(0, count).map((contact) => {
                // A typed number stays just as it was entered and gets no flag; others are shown
                // in the common spelling for stored numbers.
                const row = (
                  <ContactRow
                    contact={contact}
                    number={kind === 'typed' ? contact.msisdn : storedNumberText(contact.msisdn)}
                    country={kind === 'typed' ? undefined : contact.country}
                    onTap={() => select(contact)}
                  />
                );
                // One number may be stored under two names, so the key needs both. Only recent
                // contacts can be slid away, and the store's answer tells the row whether its
                // contact is gone or it has to come back.
                return (
                  <li key={`${contact.msisdn} ${contact.displayName}`}>
                    {kind === 'recent' ? (
                      <SlidingRow
                        actionLabel={translate('CONTACT_WRAPPER.DELETE', {
                          params: { NAME: personName(contact) || storedNumberText(contact.msisdn) },
                        })}
                        onAction={() => store.removeRecentContact(contact)}
                      >
                        {row}
                      </SlidingRow>
                    ) : (
                      row
                    )}
                  </li>
                );
              })}
            </ul>
          </section>
        ))}
        {isWaiting && (
          <div class={styles.loading} role="status" aria-label={translate('PLEASE_WAIT')}>
            <Spinner />
          </div>
        )}
        {isNobody && (
          <p class={styles.nobody} aria-live="polite">
            {translate('CONTACT_WRAPPER.NOBODY')}
          </p>
        )}
        {!searchText && shared.length > 0 && !deviceContacts.length && (
          <p class={styles.nobody}>{translate('CONTACT_WRAPPER.NONE_FITS')}</p>
        )}
        {(isNobody || (!searchText && !isWaiting && !deviceContacts.length)) && (
          <ShareContactsButton onTap={() => store.refreshContacts()} />
        )}
        <div ref={markEnd} class={styles.end} />
      </div>
    </div>
  );
}
