import { useEffect, useState } from 'preact/hooks';
import { ApiClient } from '../../../backend/ApiClient';
import { trackEvent } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { leavePage } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { AddressBook } from '../../../platform/AddressBook';
import type { DeviceContactData } from '../../../widgets/contacts/ContactData';
import { ContactRow } from '../../../widgets/contacts/ContactRow';
import { storedNumberText } from '../../../widgets/contacts/numberText';
import { ShareContactsButton } from '../../../widgets/contacts/ShareContactsButton';
import { useGrowingList } from '../../../widgets/contacts/useGrowingList';
import { HeaderButton } from '../../../widgets/frames/HeaderButton';
import { CardList } from '../../../widgets/sections/CardList';
import { LoadedContent } from '../../../widgets/sections/LoadedContent';
import { SectionTitle } from '../../../widgets/sections/SectionTitle';
import { useEntry } from '../../../widgets/stack/EntryContext';
import { PageSpinner } from '../../../widgets/wait/PageSpinner';
import { ChosenPeople } from './ChosenPeople';
import { MostPeopleNote } from './ChosenStrip';
import { mostPeople } from './mostPeople';
import styles from './ReactivationRequestPage.module.css';
import { RequestFrame } from './RequestFrame';
import { SponsorContactList } from './SponsorContactList';
import { sendInvitations } from './sendInvitations';
import { tellOutcomes } from './tellOutcomes';

/** Asks people of the address book to come back. */
export function ReactivationRequestPage() {
  const { handle } = useEntry();
  const [people] = useState(() => new ChosenPeople(() => mostPeople('reactivation')));
  const send = async () => {
    const outcomes = await sendInvitations(people.all.value, {
      type: 'REACTIVATION',
      refusalKeys: 'SPONSORSHIP.ERROR',
    });
    if (outcomes.some(({ end }) => end === 'sent')) trackEvent('make_sponsorship_reactivation');
    await tellOutcomes(outcomes);
    leavePage(handle);
  };
  return (
    <RequestFrame title={translate('SPONSORSHIP.REACTIVATE_TITLE')} people={people} onSend={send}>
      <EligiblePeople people={people} />
    </RequestFrame>
  );
}

/** Only those whom the operator lets the customer ask. */
function EligiblePeople({ people }: { people: ChosenPeople }) {
  const [list] = useState(makeContactList);
  useEffect(() => void list.loadSponsoringContacts(), [list]);
  return (
    <LoadedContent loaded={list.open} skeleton={<PageSpinner />}>
      {(contacts) =>
        contacts.length ? (
          <PeopleToChoose contacts={contacts} people={people} onAdd={() => list.shareContacts()} />
        ) : (
          <Nobody list={list} />
        )
      }
    </LoadedContent>
  );
}

interface PeopleToChooseProps {
  contacts: readonly DeviceContactData[];
  people: ChosenPeople;
  onAdd: () => unknown;
}

function PeopleToChoose({ contacts, people, onAdd }: PeopleToChooseProps) {
  const { count, markEnd } = useGrowingList('', contacts.length);

  const toggle = (person: DeviceContactData) => {
    if (people.has(person)) people.remove(person);
    else people.add(person);
  };
  return (
    <section>
      <MostPeopleNote people={people} />
      <header class={styles.header}>
        <SectionTitle title={translate('SPONSORSHIP.CHOOSE_CONTACT_REACTIVATED')} />
        <HeaderButton
          icon="add"
          label={translate('CONTACT_WRAPPER.REFRESH')}
          onTap={onAdd}
          color="var(--color-primary-text)"
        />
      </header>
      <CardList>
        {contacts.slice(0, count).map((person) => (
          <li key={person.identifier}>
            <ContactRow
              contact={person}
              number={storedNumberText(person.msisdn)}
              isChosen={people.has(person)}
              onTap={() => toggle(person)}
            />
          </li>
        ))}
      </CardList>
      <span ref={markEnd} />
    </section>
  );
}

function makeContactList(): SponsorContactList {
  return new SponsorContactList(container.get(ApiClient), container.get(AddressBook));
}

function Nobody({ list }: { list: SponsorContactList }) {
  return (
    <div class={styles.nobody}>
      <p>
        {translate(
          list.hasOnlyOthers.value ? 'CONTACT_WRAPPER.NONE_FITS' : 'SPONSORSHIP.REACTIVATION_CONTACTS_EMPTY',
        )}
      </p>
      <ShareContactsButton onTap={() => list.shareContacts()} />
    </div>
  );
}
