import { computed, signal } from '@preact/signals';
import { ApiClient } from '../../../backend/ApiClient';
import { Loaded } from '../../../backend/Loaded';
import { needInTime } from '../../../backend/needInTime';
import { trackEvent } from '../../../backend/tracking';
import type { Container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import type { PageProps } from '../../../core/navigation/route';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { addMoney } from '../../../core/values/addMoney';
import { fieldsOf, readRows } from '../../../core/values/fieldReaders';
import { inTime } from '../../../core/values/inTime';
import { pay } from '../../../payment/pay';
import { hasNoZmyAccount } from '../../../session/moneyAccount/hasNoZmyAccount';
import { contactNameForNumber } from '../../../widgets/contacts/contactNameForNumber';
import { PhoneEntry } from '../../../widgets/fields/PhoneEntry';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { showWarningToast } from '../../../widgets/toasts/showWarningToast';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { OpenedProduct } from '../detail/OpenedProduct';
import { MarketplaceClient } from '../MarketplaceClient';
import { MarketplaceService } from '../products/MarketplaceService';
import type { PhysicalShop } from '../products/PhysicalShop';
import { readTicket, type TicketModel } from './TicketModel';
import { readTicketPass, type TicketPass } from './TicketPass';
import { ticketPayment } from './ticketPayment';

const PATIENCE_MS = 10_000;

/** An event, and how many tickets of which price the customer wants. */
export class EventStore {
  readonly opened: OpenedProduct;
  readonly event = signal<TicketModel | undefined>(undefined);
  readonly passes = new Loaded(() => this.#loadPasses());
  /** How many the customer wants of each pass, by its id. */
  readonly #counts = signal<Readonly<Record<number, number>>>({});
  readonly buysForOther = signal(false);
  readonly beneficiary = new PhoneEntry();

  readonly isFree = computed(() => (this.passes.value ?? []).every(({ amount }) => amount <= 0));
  readonly chosen = computed(() => (this.passes.value ?? []).filter((pass) => this.countOf(pass) > 0));
  readonly total = computed(() =>
    addMoney(...this.chosen.value.map((pass) => pass.amount * this.countOf(pass))),
  );

  /** As the shop's lists know it, until the event itself says more. */
  readonly product = computed(() => {
    const { product } = this.opened;
    const event = this.event.value;
    if (!product || !event) return product;
    return {
      ...product,
      name: event.name,
      image: event.image || product.image,
      description: event.description || product.description,
      dateTicket: event.startDate ?? product.dateTicket,
      lieu: event.lieu ?? product.lieu,
    };
  });

  constructor(
    private readonly container: Container,
    props: PageProps,
  ) {
    this.opened = new OpenedProduct(container, props, (id) => this.#findProduct(id));
  }

  start(): Promise<void> {
    return this.opened.load(() => this.passes.load());
  }

  countOf({ id }: TicketPass): number {
    return this.#counts.value[id] ?? 0;
  }

  stepUp(pass: TicketPass): void {
    const count = this.countOf(pass);
    if (count >= pass.quantite) showWarningToast(translate('MARKETPLACE.TICKET.OUT_STOCK'));
    else if (count >= pass.quantityAllowed) showWarningToast(translate('MARKETPLACE.TICKET.TICKET_LIMITED'));
    else this.#setCount(pass, count + 1);
  }

  stepDown(pass: TicketPass): void {
    this.#setCount(pass, Math.max(0, this.countOf(pass) - 1));
  }

  setBuysForOther(isOn: boolean): void {
    this.buysForOther.value = isOn;
    this.beneficiary.clear();
  }

  async order(): Promise<void> {
    const isForOther = this.buysForOther.peek();
    const msisdn = isForOther ? this.beneficiary.take() : undefined;
    if (isForOther && !msisdn) return;
    const beneficiary = msisdn ? { msisdn, name: await contactNameForNumber(msisdn) } : undefined;
    const client = this.container.get(MarketplaceClient);
    const wanted = this.chosen.peek();
    // They may cost something else by now, or be gone.
    const asked = Promise.all([client.check(), this.passes.load()]);
    const isHere = await whileWaiting(() => inTime(asked, PATIENCE_MS));
    const problem = isHere ? (this.passes.problem ?? client.problem) : translate('ERROR_WHILE_OPERATION');
    if (problem) return showErrorToast(problem);
    const isShort = this.chosen.peek().some((pass) => this.countOf(pass) > pass.quantite);
    if (isShort || this.chosen.peek().length < wanted.length) {
      return showWarningToast(translate('MARKETPLACE.TICKET_SOLD_OUT'));
    }
    const passes = this.isFree.peek() ? this.passes.value! : this.chosen.peek();
    const storeData = this.container.get(StoreData);
    const end = await pay(
      ticketPayment({
        event: this.event.peek()!,
        passes: passes.map((pass) => ({ pass, count: this.countOf(pass) })),
        total: this.total.peek(),
        clientId: client.id,
        ownNumber: storeData.ownNumber,
        hasMoneyAccount: !hasNoZmyAccount(storeData),
        beneficiary,
      }),
    );
    if (end === 'cancelled') return;
    if (end !== 'refused') this.#counts.value = {};
    // After a refusal, too: it may have been for a new price.
    void this.passes.load();
  }

  #setCount({ id }: TicketPass, count: number): void {
    this.#counts.value = { ...this.#counts.peek(), [id]: count };
  }

  /** Whoever follows a link needs the event above all: it tells by itself what the shop's shelves don't. */
  async #findProduct(id: number): Promise<PhysicalShop> {
    try {
      return await needInTime(this.container.get(MarketplaceService).getProductById(id), PATIENCE_MS);
    } catch (error) {
      debugLog('The shelves don’t know an event', error);
      await this.#loadPasses(id);
      return { id, name: '', description: '', image: '', typeProduct: 'TICKET' };
    }
  }

  async #loadPasses(id = this.opened.product!.id): Promise<readonly TicketPass[]> {
    const path = `/market/tickets/product-ticket/${id}`;
    const { ticket, ticketPass } = fieldsOf(await this.container.get(ApiClient).getJson(path));
    const event = readTicket(fieldsOf(ticket));
    if (!event) throw new TypeError('The event can’t be read');
    const { name, category } = event;
    // It is read anew with each order.
    if (!this.event.peek()) trackEvent('show_market_ticket_details', { event_name: name, category });
    this.event.value = event;
    return readRows(ticketPass ?? [], readTicketPass);
  }
}
