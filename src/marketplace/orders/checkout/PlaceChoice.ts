import { signal } from '@preact/signals';
import { ApiClient } from '../../../backend/ApiClient';
import type { Container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import {
  type DeliveryAddress,
  type DeliveryPlace,
  deliveryAddresses,
  deliveryAddressToJson,
} from '../books/DeliveryAddress';
import type { PickedLocation } from '../places/AddressPicker';
import { showAddressPicker } from '../places/showAddressPicker';

/** Where an order is brought: to a place of the customer's list, or to a new one. */
export class PlaceChoice {
  readonly kind = signal<'SAVED' | 'NEW' | undefined>(undefined);
  readonly saved = signal<DeliveryAddress | undefined>(undefined);
  /** As it was marked on the map. What agents read may be put better, in `text`. */
  readonly marked = signal<PickedLocation | undefined>(undefined);
  readonly text = signal('');
  readonly book;

  constructor(private readonly container: Container) {
    this.book = deliveryAddresses(container.get(ApiClient));
  }

  /** Each kind keeps a place of its own; the one of the kind that is on counts. */
  get chosen(): DeliveryPlace | undefined {
    return this.kind.value === 'SAVED' ? this.saved.value : this.#newPlace;
  }

  get #newPlace(): PickedLocation | undefined {
    const address = this.text.value.trim();
    const marked = this.kind.value && this.marked.value;
    return marked && address ? { address, at: marked.at } : undefined;
  }

  /** What is on the list already need not be kept again. */
  get isKept(): boolean {
    return (this.book.entries.value ?? []).some(({ address }) => address === this.text.value.trim());
  }

  chooseSaved(): void {
    this.kind.value = 'SAVED';
    this.book.loadIfFailed();
  }

  toggle(kind: 'SAVED' | 'NEW'): void {
    if (this.kind.peek() === kind) this.kind.value = undefined;
    else if (kind === 'SAVED') this.chooseSaved();
    else this.kind.value = kind;
  }

  async markNew(): Promise<void> {
    this.kind.value = 'NEW';
    this.takeMarked(await showAddressPicker());
  }

  takeMarked(place: PickedLocation | undefined): void {
    if (!place) return;
    this.marked.value = place;
    this.text.value = place.address;
  }

  async keep(): Promise<void> {
    const place = this.#newPlace;
    const { ownNumber } = this.container.get(StoreData);
    if (place) await this.book.add(deliveryAddressToJson(place, ownNumber));
  }

  forget(): void {
    this.kind.value = undefined;
    this.saved.value = undefined;
    this.marked.value = undefined;
    this.text.value = '';
  }
}
