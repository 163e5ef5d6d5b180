import { computed, signal } from '@preact/signals';
import { ApiClient } from '../../../backend/ApiClient';
import { Loaded } from '../../../backend/Loaded';
import { trackEvent } from '../../../backend/tracking';
import type { Container } from '../../../core/Container';
import type { PageProps } from '../../../core/navigation/route';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { addMoney } from '../../../core/values/addMoney';
import { fieldsOf, readRows } from '../../../core/values/fieldReaders';
import { pay } from '../../../payment/pay';
import { contactNameForNumber } from '../../../widgets/contacts/contactNameForNumber';
import { PhoneEntry } from '../../../widgets/fields/PhoneEntry';
import { showWarningToast } from '../../../widgets/toasts/showWarningToast';
import { OpenedProduct } from '../detail/OpenedProduct';
import { MarketplaceClient } from '../MarketplaceClient';
import { type TicketModel, ticketFromJson } from './TicketModel';
import { type TicketPass, ticketPassFromJson } from './TicketPass';
import { ticketPayment } from './ticketPayment';

/** An event, and how many tickets of which price the customer wants. */
export class EventStore {
  readonly opened: OpenedProduct;
  readonly event = signal<TicketModel | undefined>(undefined);
  readonly passes = new Loaded(() => this.#loadPasses());
  /** How many of each pass, in their order. */
  readonly counts = signal<readonly number[]>([]);
  readonly buysForOther = signal(false);
  readonly beneficiary = new PhoneEntry();

  readonly isFree = computed(() => (this.passes.value ?? []).every(({ amount }) => amount <= 0));
  readonly total = computed(() =>
    addMoney(...(this.passes.value ?? []).map(({ amount }, index) => amount * this.countOf(index))),
  );
  readonly mayOrder = computed(() =>
    this.isFree.value ? this.counts.value.some((count) => count > 0) : this.total.value > 0,
  );

  constructor(
    private readonly container: Container,
    props: PageProps,
  ) {
    this.opened = new OpenedProduct(container, props);
  }

  async start(): Promise<void> {
    const product = await this.opened.load();
    if (!product) return;
    await this.passes.load();
    const { name = '', category = '' } = this.event.value ?? {};
    trackEvent('show_market_ticket_details', { event_name: name, category });
  }

  countOf(index: number): number {
    return this.counts.value[index] ?? 0;
  }

  stepUp(index: number): void {
    const { quantite, quantityAllowed } = this.passes.value![index]!;
    const count = this.countOf(index);
    if (count >= quantite) showWarningToast(translate('MARKETPLACE.TICKET.OUT_STOCK'));
    else if (count >= quantityAllowed) showWarningToast(translate('MARKETPLACE.TICKET.TICKET_LIMITED'));
    else this.#setCount(index, count + 1);
  }

  stepDown(index: number): void {
    this.#setCount(index, Math.max(0, this.countOf(index) - 1));
  }

  setBuysForOther(isOn: boolean): void {
    this.buysForOther.value = isOn;
    this.beneficiary.clear();
  }

  async order(): Promise<void> {
    const event = this.event.peek();
    const isForOther = this.beneficiary.text.peek() !== '';
    const msisdn = isForOther ? this.beneficiary.take() : undefined;
    if (!event || (isForOther && !msisdn)) return;
    const beneficiary = msisdn ? { msisdn, name: await contactNameForNumber(msisdn) } : undefined;
    const client = this.container.get(MarketplaceClient);
    await client.check();
    const isFree = this.isFree.peek();
    const chosen = this.passes.value!.map((pass, index) => ({ pass, count: this.countOf(index) }));
    const end = await pay(
      ticketPayment({
        event,
        passes: isFree ? chosen : chosen.filter(({ count }) => count > 0),
        total: this.total.peek(),
        isFree,
        clientId: client.id,
        ownNumber: String(this.container.get(StoreData).data.msisdn),
        beneficiary,
      }),
    );
    if (end === 'refused' || end === 'cancelled') return;
    this.counts.value = [];
    await this.passes.load();
  }

  #setCount(index: number, count: number): void {
    this.counts.value = this.passes.value!.map((_, each) => (each === index ? count : this.countOf(each)));
  }

  async #loadPasses(): Promise<readonly TicketPass[]> {
    const path = `/market/tickets/product-ticket/${this.opened.product!.id}`;
    const { ticket, ticketPass } = fieldsOf(await this.container.get(ApiClient).getJson(path));
    this.event.value = ticketFromJson(fieldsOf(ticket));
    return readRows(ticketPass ?? [], ticketPassFromJson);
  }
}
