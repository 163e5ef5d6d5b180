import { batch, computed, type ReadonlySignal, signal } from '@preact/signals';
import type { CountryEntry } from '../../backend/config/parseCorridors';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { cleanNumber, nationalNumber } from '../../core/values/phoneNumber';
import type { ContactData } from '../../widgets/contacts/ContactData';
import { contactNameForNumber } from '../../widgets/contacts/contactNameForNumber';
import { corridorNamedBy, homeCorridor } from '../../widgets/contacts/corridors';
import { dialledNumber } from '../../widgets/contacts/numberText';
import { personName } from '../../widgets/contacts/personName';
import { missingDigits } from '../../widgets/fields/missingDigits';
import type { Receiver } from './Receiver';

const MYSELF_REFUSED = 'BUY_FORFAIT_AND_DATA.SELF_MSISDN_NOT_AUTHORIZED';

/** What a page asks of its receivers. */
export interface ReceiverRules<R extends Receiver> {
  /** The favourites that hold who was chosen before. */
  favoritesKey: string;
  /** A regular expression for the numbers of the address book that may be chosen. */
  numberPattern: string;
  /** The countries to choose from; home alone when absent. */
  corridors?: readonly CountryEntry[];
  /** The customer's own numbers may be chosen; otherwise the signed-in one is refused. */
  takesMyself?: boolean;
  /** The key of what is told then. */
  myselfRefused?: string;
  /** For boxes at home, which no address book knows: their numbers may have letters, and whoever pays for one may. */
  isForBoxes?: boolean;
  /** How many digits a number from home has: those of a mobile when absent. */
  length?: number;
  /** Finds out about a number, with a wait card where that takes time. Gives the receiver, or the text that says why not. */
  check: (receiver: Receiver) => R | string | Promise<R | string>;
}

type Candidate = Pick<ContactData, 'msisdn'> & Partial<Pick<ContactData, 'name' | 'country'>>;

/** Who gets it. Until a number is accepted it stays in its field, with what is wrong beneath it. `ReceiverStep` shows it. */
export class ReceiverChoice<R extends Receiver = Receiver> {
  /** What stands in the field: a number, or a name that only searches the list beneath it. */
  readonly typed = signal('');
  /** What the list is searched for. Whoever is picked there only fills the field: the list must not jump. */
  readonly searched = signal('');
  readonly corridor = signal(homeCorridor);
  readonly problem = signal<string | undefined>(undefined);
  readonly receiver = signal<R | undefined>(undefined);
  readonly rules: ReadonlySignal<ReceiverRules<R>>;
  readonly corridors = computed(() => this.rules.value.corridors ?? [homeCorridor]);
  /** Whether "continue" has anything to do. */
  readonly isNumberTyped = computed(() => {
    const number = cleanNumber(this.typed.value);
    return this.rules.value.isForBoxes ? /\d/.test(number) : /^\+?\d+$/.test(number);
  });
  #newestChoice = 0;
  /** What somebody is called whose number stands in the field. */
  #pickedName = '';

  /** The rules may read signals and the operator's values. */
  constructor(rules: () => ReceiverRules<R>) {
    this.rules = computed(rules);
  }

  type(text: string): void {
    this.typed.value = text;
    this.searched.value = text;
    this.#pickedName = '';
    this.problem.value = undefined;
  }

  selectCorridor(initial: string): void {
    this.corridor.value = this.corridors.value.find((entry) => entry.initial === initial) ?? homeCorridor;
    this.#pickedName = '';
    this.problem.value = undefined;
  }

  /**
   * Gives the receiver that was accepted; nothing when none was, or somebody else has been chosen meanwhile. A number
   * without a country belongs to the one that its first digits name, else to the one chosen above the list.
   */
  async choose({ msisdn: given, name = '', country }: Candidate): Promise<R | undefined> {
    const corridors = this.corridors.peek();
    const corridor =
      corridors.find((entry) => entry.country === country?.toLowerCase()) ??
      corridorNamedBy(given, corridors) ??
      this.corridor.peek();
    const msisdn = nationalNumber(given, corridor.initial);
    const choice = ++this.#newestChoice;
    batch(() => {
      this.corridor.value = corridor;
      this.typed.value = msisdn || given;
      this.#pickedName = name;
      this.problem.value = undefined;
    });
    const found = await this.#check({ corridor, msisdn, name });
    // After two quick taps the second person counts.
    if (choice !== this.#newestChoice) return undefined;
    if (typeof found !== 'string') {
      this.receiver.value = found;
      return found;
    }
    batch(() => {
      // It may have been accepted before: what was found out then no longer holds.
      this.receiver.value = undefined;
      this.problem.value = found;
    });
    return undefined;
  }

  async chooseTyped(): Promise<void> {
    await this.choose({ msisdn: this.typed.value, name: this.#pickedName });
  }

  /** Whoever comes next may live elsewhere. */
  clear(): void {
    this.#newestChoice++;
    batch(() => {
      this.receiver.value = undefined;
      this.corridor.value = homeCorridor;
      this.type('');
    });
  }

  /** For pages that take one person after the other: what has been typed for the next one already stays. */
  makeRoom(): void {
    if (this.typed.peek() === this.receiver.peek()?.msisdn) this.clear();
    else this.receiver.value = undefined;
  }

  async #check(receiver: Receiver): Promise<R | string> {
    const { check, takesMyself, myselfRefused = MYSELF_REFUSED, isForBoxes, length } = this.rules.peek();
    if (isForBoxes) return check(receiver);
    const isFromHome = receiver.corridor.initial === homeCorridor.initial;
    const problem = isFromHome && missingDigits(receiver.msisdn, length);
    if (problem) return problem;
    const isMyself = isFromHome && receiver.msisdn === container.get(StoreData).ownNumber;
    if (isMyself && !takesMyself) return translate(myselfRefused);
    const name = isMyself ? translate('BUY_FORFAIT_AND_DATA.MY_SELF') : await findName(receiver);
    return check({ ...receiver, name });
  }
}

async function findName({ name, msisdn, corridor: { initial } }: Receiver): Promise<string> {
  const given = personName({ name, msisdn, initial });
  if (given) return given;
  const number = initial === homeCorridor.initial ? msisdn : dialledNumber({ msisdn, initial });
  const found = await contactNameForNumber(number);
  return found === number ? '' : found;
}
