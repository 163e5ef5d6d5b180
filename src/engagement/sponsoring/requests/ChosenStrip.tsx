/*
 * Shows the chosen people as a strip of buttons that remove them, with a note beneath once the
 * limit is reached. It reads the signals of `ChosenPeople`, which also does the removing.
 */
import { translate } from '../../../core/translations/translate';
import { storedNumberText } from '../../../widgets/contacts/numberText';
import { personName } from '../../../widgets/contacts/personName';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { IconMark } from '../../../widgets/icons/IconMark';
import type { ChosenPeople } from './ChosenPeople';
import styles from './ChosenStrip.module.css';

/** Who has been chosen so far; a tap takes somebody back. */
export function ChosenStrip({ people }: { people: ChosenPeople }) {
  // With nobody chosen the whole section is left out, the note included.
  if (!people.all.value.length) return null;
  return (
    <section>
      <ul class={styles.strip}>
        {people.all.value.map((person) => {
          // Somebody without a name is called by the number, so neither the button nor its spoken
          // label is blank.
          const name = personName(person) || storedNumberText(person.msisdn);
          return (
            <li key={person.msisdn}>
              <button
                type="button"
                aria-label={translate('SPONSORSHIP.TAKE_BACK', { params: { NAME: name } })}
                onClick={() => people.remove(person)}
              >
                <IconMark icon="app_user" size={44} />
                <AppIcon class={styles.cross} name="close" size={16} />
                <span class={styles.name}>{name}</span>
              </button>
            </li>
          );
        })}
      </ul>
      <MostPeopleNote people={people} />
    </section>
  );
}

/**
 * Full means at least as many as allowed, so with a limit of 2 the note stands at 2 people and
 * also at 3.
 */
export function MostPeopleNote({ people }: { people: ChosenPeople }) {
  return people.isFull.value ? <p class={styles.note}>{people.mostText}</p> : null;
}
