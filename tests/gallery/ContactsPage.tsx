/*
 * Tries out the contact list together with the phone, amount and date inputs of a money transfer.
 * What is typed as a number is also the search text of the contacts, through one shared signal. A
 * chosen contact and a chosen birth date are written to the same output, where the later one
 * replaces the earlier.
 */
import { signal } from '@preact/signals';
import { ContactList } from '../../src/widgets/contacts/ContactList';
import { corridorList } from '../../src/widgets/contacts/corridors';
import { formatDateTimeLong } from '../../src/widgets/dates/dateTexts';
import { pickAdultBirthDate } from '../../src/widgets/dates/showDatePicker';
import { AppTextField } from '../../src/widgets/fields/AppTextField';
import { editAmount } from '../../src/widgets/format/amountInput';
import { currencySide, formatMoney } from '../../src/widgets/format/formatMoney';
import { BasicPage } from '../../src/widgets/frames/BasicPage';
import { PageHeader } from '../../src/widgets/frames/PageHeader';
import styles from './gallery.module.css';
import { sample } from './samples';

const number = signal('');
const amount = signal('');
const picked = signal('');
/**
 * Built once when the module loads, so each render hands the contact list the same object.
 */
const corridors = corridorList();

export function ContactsPage() {
  const pickBirthDate = async () => {
    const date = await pickAdultBirthDate(sample('Date de naissance', 'Date of birth'));
    // When the picker gives back no date, a dash takes the place of whatever was shown before.
    picked.value = date ? formatDateTimeLong(date) : '–';
  };
  return (
    <BasicPage header={<PageHeader title={sample('Envoyer de l’argent', 'Send money')} />}>
      <div class={styles.form}>
        <AppTextField
          label={sample('Numéro de téléphone', 'Phone number')}
          value={number}
          mask="00-00-00-00"
          inputMode="tel"
        />
        <div class={styles.contacts}>
          <ContactList
            favoritesKey="FAVS.SERVICE.ZMY_TRANSFERT"
            numberPattern="."
            corridors={corridors}
            searchText={number.value}
            ownNumbers={['71000001', '72000001']}
            onSelect={({ name, msisdn, country }) => {
              // Joining turns a missing part into empty text but keeps its separator: a name and
              // number without a country end in a trailing dot.
              picked.value = [name, msisdn, country].join(' · ');
            }}
          />
        </div>
        <AppTextField
          label={sample('Montant', 'Amount')}
          value={amount}
          {...currencySide()}
          mask={editAmount}
          inputMode="decimal"
        />
        <output>
          {picked.value} {formatMoney(1234.5)}
        </output>
        <button type="button" class={styles.row} onClick={pickBirthDate}>
          {sample('Date de naissance', 'Date of birth')}
        </button>
      </div>
    </BasicPage>
  );
}
