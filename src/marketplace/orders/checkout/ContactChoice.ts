import { signal } from '@preact/signals';
import { ApiClient } from '../../../backend/ApiClient';
import type { Container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { PhoneEntry } from '../../../widgets/fields/PhoneEntry';
import { type DeliveryNumber, deliveryNumbers, deliveryNumberToJson } from '../books/DeliveryNumber';

type ContactKind = 'OWN' | 'SAVED' | 'NEW';

/** Whom the delivery agent calls: the customer, somebody of the customer's list, or a new number. */
export class ContactChoice {
  readonly kind = signal<ContactKind>('OWN');
  readonly saved = signal<DeliveryNumber | undefined>(undefined);
  readonly typed = new PhoneEntry();
  readonly book;
  readonly ownNumber: string;

  constructor(container: Container) {
    this.book = deliveryNumbers(container.get(ApiClient));
    this.ownNumber = container.get(StoreData).ownNumber;
  }

  /** Nothing while the one that is wanted is missing, or not complete. */
  get chosen(): string | undefined {
    if (this.kind.value === 'SAVED') return this.saved.value?.msisdn;
    return this.kind.value === 'NEW' ? this.typed.number : this.ownNumber;
  }

  /** What is on the list already need not be kept again. */
  get isKept(): boolean {
    return (this.book.entries.value ?? []).some(({ msisdn }) => msisdn === this.typed.number);
  }

  choose(kind: ContactKind): void {
    this.kind.value = kind;
    if (kind === 'SAVED') this.book.loadIfFailed();
  }

  async keep(): Promise<void> {
    const msisdn = this.typed.take();
    if (msisdn) await this.book.add(deliveryNumberToJson(msisdn));
  }

  forget(): void {
    this.kind.value = 'OWN';
    this.saved.value = undefined;
    this.typed.clear();
  }
}
