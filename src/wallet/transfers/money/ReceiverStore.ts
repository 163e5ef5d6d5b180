import { batch, computed, signal } from '@preact/signals';
import type { CountryEntry } from '../../../backend/config/parseCorridors';
import { configValue } from '../../../backend/configValue';
import { debugLog } from '../../../core/debugLog';
import type { StoreData } from '../../../core/StoreData';
import type { ContactData } from '../../../widgets/contacts/ContactData';
import { contactNameForNumber } from '../../../widgets/contacts/contactNameForNumber';
import { corridorForNumber, corridorList, HOME_CORRIDOR } from '../../../widgets/contacts/corridors';
import { dialledNumber } from '../../../widgets/contacts/numberText';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { isAboutMissingAccount } from '../../accounts/account/isAboutMissingAccount';
import type { ZmyAccount } from '../../accounts/account/ZmyAccount';
import type { ZmyClient } from '../../accounts/account/ZmyClient';
import { findOtherNetworks, isHomeNumber, nationalNumber } from '../receiver/numberPatterns';
import type { Receiver } from '../receiver/Receiver';

/** Why a number can't be sent money; each has its text under "TRANSFERT_PAGE". */
export type ReceiverProblem =
  'CANT_TRANSFERT_TO_OWN_MSISDN' | 'UNAUTHORIZED_NUMBER' | 'UNAUTHORIZED_TNO' | 'NUMBER_NOT_CHECKED';

type Choice = Pick<ContactData, 'msisdn' | 'name' | 'country'>;

/** Finds out who gets the money. Until a number is accepted it stays in its field, with what is wrong beneath it. */
export class ReceiverStore {
  readonly corridor = signal<CountryEntry>(HOME_CORRIDOR);
  readonly typed = signal('');
  readonly problem = signal<ReceiverProblem | undefined>(undefined);
  readonly accepted = signal<Receiver | undefined>(undefined);
  /** The field takes names too, which only search the list beneath it. */
  readonly isNumberTyped = computed(() => /^[\s+-]*\d[\d\s-]*$/.test(this.typed.value));
  #newestChoice = 0;

  constructor(
    private readonly account: Pick<ZmyAccount, 'checkZmyClient'>,
    private readonly storeData: StoreData,
  ) {}

  type(text: string): void {
    this.typed.value = text;
    this.problem.value = undefined;
  }

  selectCorridor(initial: string): void {
    this.corridor.value = corridorList().find((entry) => entry.initial === initial) ?? HOME_CORRIDOR;
    this.problem.value = undefined;
  }

  /** For a number that came without a contact. Its first digits may name its country. */
  chooseNumber(number: string): Promise<void> {
    const isDialled = /^\s*(00|\+)/.test(number);
    const { country } = isDialled ? corridorForNumber(number, corridorList()) : this.corridor.peek();
    return this.choose({ msisdn: number, name: '', country });
  }

  async choose({ msisdn, name, country }: Choice): Promise<void> {
    const corridor =
      corridorList().find((entry) => entry.country === country?.toLowerCase()) ?? this.corridor.peek();
    const number = nationalNumber(msisdn, corridor);
    const choice = ++this.#newestChoice;
    batch(() => {
      this.corridor.value = corridor;
      this.type(number || msisdn);
    });
    const found = await this.#examine(number, corridor);
    const end = typeof found === 'string' ? found : await withName(found, name);
    // After two quick taps the second person counts.
    if (choice !== this.#newestChoice) return;
    if (typeof end === 'string') this.problem.value = end;
    else this.accepted.value = end;
  }

  clear(): void {
    this.accepted.value = undefined;
    this.type('');
  }

  async #examine(msisdn: string, corridor: CountryEntry): Promise<Receiver | ReceiverProblem> {
    const receiver = { corridor, msisdn, name: '', ownerName: '' };
    // What still has its way in from abroad belongs to another country than the chosen one.
    if (!/^(?!00)\d+$/.test(msisdn)) return 'UNAUTHORIZED_NUMBER';
    if (corridor.initial !== HOME_CORRIDOR.initial) return { ...receiver, road: 'abroad' };
    if (msisdn === this.storeData.data.msisdn) return 'CANT_TRANSFERT_TO_OWN_MSISDN';
    return whileWaiting(async () => {
      const isOfOtherNetwork = (await findOtherNetworks())?.test(msisdn) ?? false;
      if (!isOfOtherNetwork && !isHomeNumber(msisdn)) return 'UNAUTHORIZED_NUMBER';
      const client = await this.#findClient(msisdn);
      if (client) return { ...receiver, road: 'home', ownerName: ownerOf(client) };
      if (client === undefined && !isOfOtherNetwork) return 'NUMBER_NOT_CHECKED';
      return configValue('TNO_ENABLED', 'boolean', true)
        ? { ...receiver, road: 'otherNetwork' }
        : 'UNAUTHORIZED_TNO';
    });
  }

  /** Null for a number without a money account, nothing when that can't be found out. */
  async #findClient(msisdn: string): Promise<ZmyClient | null | undefined> {
    try {
      const client = await this.account.checkZmyClient(msisdn);
      return client.isZmyClient ? client : null;
    } catch (error) {
      if (isAboutMissingAccount(error)) return null;
      debugLog('A receiver could not be checked', error);
      return undefined;
    }
  }
}

function ownerOf({ firstName, lastName }: ZmyClient): string {
  const isShown = configValue('DISPLAY_BENEFICIARY_NAME_P2P_TRANSFERT', 'boolean', false);
  return isShown && firstName && lastName ? `${firstName} ${lastName}` : '';
}

/** Some lists name a person by the number. */
async function withName(receiver: Receiver, name: string): Promise<Receiver> {
  const isName = name.trim() !== '' && nationalNumber(name, receiver.corridor) !== receiver.msisdn;
  return { ...receiver, name: isName ? name : await nameInAddressBook(receiver) };
}

async function nameInAddressBook({ msisdn, corridor }: Receiver): Promise<string> {
  const isHome = corridor.initial === HOME_CORRIDOR.initial;
  const number = isHome ? msisdn : dialledNumber({ msisdn, initial: corridor.initial });
  const name = await contactNameForNumber(number);
  return name === number ? '' : name;
}
