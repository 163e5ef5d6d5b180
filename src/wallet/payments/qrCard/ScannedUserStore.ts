import { signal } from '@preact/signals';
import type { ServiceCatalogue } from '../../../catalogue/ServiceCatalogue';
import type { Service } from '../../../catalogue/services/Service';
import { scannedUserServices } from '../../../catalogue/services/serviceLists';
import { translate } from '../../../core/translations/translate';
import { hasLength } from '../../../core/values/hasLength';
import { contactNameForNumber } from '../../../widgets/contacts/contactNameForNumber';

export interface ScannedUser {
  msisdn: string;
  /** As the card says. Anybody can write a card, so it is shown as plain text and never without the number. */
  userName?: unknown;
}

/** Somebody whose card was scanned, and what the customer can do for them. */
export class ScannedUserStore {
  readonly msisdn: string;
  readonly userName = signal('');
  readonly isLoading = signal(false);
  readonly availableServices: readonly Service[];

  constructor(user: ScannedUser, catalogue: Pick<ServiceCatalogue, 'forCustomer'>) {
    this.msisdn = user.msisdn;
    this.availableServices = catalogue.forCustomer(scannedUserServices);
    if (hasLength(user.userName)) this.userName.value = String(user.userName);
    else void this.#lookupUserName();
  }

  async #lookupUserName(): Promise<void> {
    this.isLoading.value = true;
    const name = await contactNameForNumber(this.msisdn);
    this.userName.value = name === this.msisdn ? translate('CONTACT') : name;
    this.isLoading.value = false;
  }
}
