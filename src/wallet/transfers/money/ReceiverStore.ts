/*
 * Turns a typed, dialled or picked number into a confirmed receiver or a reason for refusing it,
 * and holds both as signals for the screen. chooseNumber works out the country and hands over to
 * choosingReceiver, which shows the number, has it checked and then looks for a name. The steps in
 * between can wait for the back end and the address book, so an outcome is written only if no
 * newer choice has begun meanwhile.
 */
import { batch, computed, signal } from '@preact/signals';
import type { CountryEntry } from '../../../backend/config/parseCorridors';
import { configValue } from '../../../backend/configValue';
import { debugLog } from '../../../core/debugLog';
import type { StoreData } from '../../../core/StoreData';
import { nationalNumber } from '../../../core/values/phoneNumber';
import type { ContactData } from '../../../widgets/contacts/ContactData';
import { contactNameForNumber } from '../../../widgets/contacts/contactNameForNumber';
import { corridorForNumber, corridorList, homeCorridor } from '../../../widgets/contacts/corridors';
import { dialledNumber } from '../../../widgets/contacts/numberText';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { isAboutMissingAccount } from '../../accounts/account/isAboutMissingAccount';
import type { ZmyAccount } from '../../accounts/account/ZmyAccount';
import type { ZmyClient } from '../../accounts/account/ZmyClient';
import { isHomeNumber, loadTnoConfig } from '../receiver/numberPatterns';
import type { Receiver } from '../receiver/Receiver';

/** Why a number can't be sent money; each has its text under "TRANSFERT_PAGE". */
export type ReceiverProblem =
  'CANT_TRANSFERT_TO_OWN_MSISDN' | 'UNAUTHORIZED_NUMBER' | 'UNAUTHORIZED_TNO' | 'NUMBER_NOT_CHECKED';

type Choice = Pick<ContactData, 'msisdn' | 'name' | 'country'>;

/** Finds out who gets the money. Until a number is accepted it stays in its field, with what is wrong beneath it. */
export class ReceiverStore {
  readonly selectedCorridor = signal<CountryEntry>(homeCorridor);
  readonly receiverInput = signal('');
  readonly receiverError = signal<ReceiverProblem | undefined>(undefined);
  readonly confirmedReceiver = signal<Receiver | undefined>(undefined);
  /** The field takes names too, which only search the list beneath it. */
  readonly isNumberTyped = computed(() => /^[\s+-]*\d[\d\s-]*$/.test(this.receiverInput.value));
  /**
   * Raised by each call of choosingReceiver, which remembers its own value and compares the two
   * after waiting.
   */
  #newestChoice = 0;

  constructor(
    private readonly account: Pick<ZmyAccount, 'checkZmyClient'>,
    private readonly storeData: StoreData,
  ) {}

  onReceiverTyped(text: string): void {
    this.receiverInput.value = text;
    this.receiverError.value = undefined;
  }

  selectCorridor(initial: string): void {
    // A code that is not on the list falls back to the home country, so there is always a
    // corridor.
    this.selectedCorridor.value = corridorList().find((entry) => entry.initial === initial) ?? homeCorridor;
    this.receiverError.value = undefined;
  }

  /** For a number that came without a contact. Its first digits may name its country. */
  chooseNumber(number: string): Promise<void> {
    // Only "00" or "+" in front marks a country code. "+233 24 123 4567" finds Ghana by its
    // digits, while "26771000002" stays with the chosen country and loses its 267 later, in
    // nationalNumber. peek() reads that country without subscribing the caller to it.
    const isDialled = /^\s*(00|\+)/.test(number);
    const { country } = isDialled ? corridorForNumber(number, corridorList()) : this.selectedCorridor.peek();
    return this.choosingReceiver({ msisdn: number, name: '', country });
  }

  async choosingReceiver({ msisdn, name, country }: Choice): Promise<void> {
    // A country that is missing or not served leaves the chosen corridor in place; the number's
    // form then decides.
    const corridor =
      corridorList().find((entry) => entry.country === country?.toLowerCase()) ??
      this.selectedCorridor.peek();
    const number = nationalNumber(msisdn, corridor.initial);
    // Must be taken before the first await, so that the numbers follow the order of the taps.
    const choice = ++this.#newestChoice;
    // In one batch, so that nobody sees the new country beside the old number. onReceiverTyped
    // also removes the error of the choice before.
    batch(() => {
      this.selectedCorridor.value = corridor;
      // For "+267" alone no national number is left; the field then keeps what was given instead
      // of going blank.
      this.onReceiverTyped(number || msisdn);
    });
    const found = await this.#checkReceiverState(number, corridor);
    // A string is a problem and needs no name, so the address book is read only for accepted
    // numbers.
    const end = typeof found === 'string' ? found : await withName(found, name);
    // After two quick taps the second person counts.
    if (choice !== this.#newestChoice) return;
    if (typeof end === 'string') this.receiverError.value = end;
    else this.confirmedReceiver.value = end;
  }

  /**
   * The chosen country stays as it is.
   */
  clear(): void {
    this.confirmedReceiver.value = undefined;
    this.onReceiverTyped('');
  }

  /**
   * The order matters: form, country and own number are settled on the device, and only a home
   * number that passes them costs a request.
   */
  async #checkReceiverState(msisdn: string, corridor: CountryEntry): Promise<Receiver | ReceiverProblem> {
    const receiver = { corridor, msisdn, name: '', ownerName: '' };
    // What still has its way in from abroad belongs to another country than the chosen one.
    if (!/^(?!00)\d+$/.test(msisdn)) return 'UNAUTHORIZED_NUMBER';
    // A number abroad is accepted by its form alone; neither the patterns nor the account check
    // below are for it.
    if (corridor.initial !== homeCorridor.initial) return { ...receiver, road: 'abroad' };
    if (msisdn === this.storeData.data.msisdn) return 'CANT_TRANSFERT_TO_OWN_MSISDN';
    return whileWaiting(async () => {
      // Without a pattern no number counts as one of another network.
      const isOfOtherNetwork = (await loadTnoConfig())?.test(msisdn) ?? false;
      if (!isOfOtherNetwork && !isHomeNumber(msisdn)) return 'UNAUTHORIZED_NUMBER';
      const clientZmy = await this.#findClient(msisdn);
      if (clientZmy) return { ...receiver, road: 'home', ownerName: ownerOf(clientZmy) };
      // Undefined means that the check failed, null that there is no account. With the check
      // failing, 74123456 still goes to another network because the pattern vouches for it, but
      // 71000002 is refused as not checked.
      if (clientZmy === undefined && !isOfOtherNetwork) return 'NUMBER_NOT_CHECKED';
      // Other networks are open unless the operator says otherwise.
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
      // Here the error is itself the answer: no account. Other errors must not be read that way,
      // or a lost connection would send a customer's money down the road for other networks.
      if (isAboutMissingAccount(error)) return null;
      debugLog('A receiver could not be checked', error);
      return undefined;
    }
  }
}

/**
 * Empty unless the operator allows it and both names are there; half a name is never shown.
 */
function ownerOf({ firstName, lastName }: ZmyClient): string {
  const isShown = configValue('DISPLAY_BENEFICIARY_NAME_P2P_TRANSFERT', 'boolean', false);
  return isShown && firstName && lastName ? `${firstName} ${lastName}` : '';
}

/** Some lists name a person by the number. */
async function withName(receiver: Receiver, name: string): Promise<Receiver> {
  // "71 00 00 02" shortens to 71000002, the receiver's own number, and so is no name.
  const isName = name.trim() !== '' && nationalNumber(name, receiver.corridor.initial) !== receiver.msisdn;
  return { ...receiver, name: isName ? name : await nameInAddressBook(receiver) };
}

async function nameInAddressBook({ msisdn, corridor }: Receiver): Promise<string> {
  const isHome = corridor.initial === homeCorridor.initial;
  // Abroad the national number alone would not say which country it belongs to, so the lookup gets
  // it with the calling code.
  const number = isHome ? msisdn : dialledNumber({ msisdn, initial: corridor.initial });
  const name = await contactNameForNumber(number);
  // Getting the number back means that no name was found.
  return name === number ? '' : name;
}
