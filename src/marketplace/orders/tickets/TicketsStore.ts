import { signal } from '@preact/signals';
import { ApiClient } from '../../../backend/ApiClient';
import { isOpenEnd } from '../../../backend/ApiError';
import { acceptedAnswer } from '../../../backend/acceptedAnswer';
import { configValue } from '../../../backend/configValue';
import { isMobileNumber } from '../../../backend/isMobileNumber';
import { Loaded } from '../../../backend/Loaded';
import type { Container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { pathSegment } from '../../../core/values/pathSegment';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { changeListed } from '../../catalogue/changeListed';
import { readTicket, type TicketModel } from '../../catalogue/events/TicketModel';
import { explainChange } from '../../catalogue/explainChange';
import { readOwnRows } from '../../catalogue/readOwnRows';
import { askForNumber } from '../askForNumber';

const REFRESH_MS = 5000;

/** The tickets that the customer holds. */
export class TicketsStore {
  readonly tickets = new Loaded(() => this.#fetch());
  /** The one that is open, if any. */
  readonly selectedId = signal<number | string | undefined>(undefined);
  /** Whoever has closed a ticket is through the doors. */
  readonly #closedOnce = new Set<unknown>();
  readonly #api: ApiClient;
  readonly #ownNumber: () => string;

  constructor(container: Container) {
    this.#api = container.get(ApiClient);
    this.#ownNumber = () => container.get(StoreData).ownNumber;
  }

  /** At the doors an open ticket shows how far it has come, until what it gives is called. */
  follow(): () => void {
    const timer = setInterval(() => this.#renewOpen(), REFRESH_MS);
    return () => clearInterval(timer);
  }

  async select(ticket: TicketModel): Promise<void> {
    this.selectedId.value = ticketId(ticket);
    await this.#refresh();
  }

  close(): void {
    this.#closedOnce.add(this.selectedId.peek());
    this.selectedId.value = undefined;
  }

  /** Hands a ticket on to somebody else. */
  async assignTicket({ name, type, code = '' }: TicketModel): Promise<void> {
    const msisdn = await askForNumber({
      title: translate('MARKETPLACE.TICKET.ASSIGN_TITLE'),
      about: [name, type].filter(Boolean).join(', '),
      okLabel: translate('MARKETPLACE.TICKET.ASSIGN'),
      findFault: (number) => {
        if (number === this.#ownNumber()) return translate('BUY_FORFAIT_AND_DATA.SELF_MSISDN_NOT_AUTHORIZED');
        return isMobileNumber(number) ? undefined : translate('PHONE_FIELD.NO_MOBILE');
      },
    });
    if (!msisdn) return;
    try {
      await whileWaiting(() => this.#handOn(code, msisdn));
    } catch (error) {
      // Without a clear answer the list tells; after a no, a ticket that has gone was handed on from elsewhere.
      if (!isOpenEnd(error) || this.#mayHold(code)) {
        await showErrorDialog(explainChange(error, 'MARKETPLACE.TICKET.NOT_ASSIGNED'));
        return;
      }
    }
    const params = { CODE: spacedNumber(code), MSISDN: spacedNumber(msisdn) };
    await showSuccessDialog(translate('MARKETPLACE.TICKET.ATTRIBUTE_TICKET', { params }), {
      buttons: 'back',
    });
  }

  #handOn(code: string, msisdn: string): Promise<unknown> {
    const path = `/market/tickets/attribute/${pathSegment(msisdn)}/${pathSegment(code)}`;
    return changeListed(
      async () => acceptedAnswer(await this.#api.getJson(path, { onlyOnce: true }), { mayBeEmpty: true }),
      () => this.tickets.load(),
    );
  }

  #mayHold(code: string): boolean {
    const { problem, value = [] } = this.tickets;
    return problem !== undefined || value.some((ticket) => ticket.code === code);
  }

  #renewOpen(): void {
    const id = this.selectedId.peek();
    const isFollowed = configValue('ENABLE_MARKETPLACE_TICKET_VALIDATION', 'boolean', false);
    if (isFollowed && id !== undefined && !this.#closedOnce.has(id)) void this.#refresh();
  }

  /**
   * Reads the open ticket anew; one that is on no list any more stays in sight, for whoever stands at the door. Nobody
   * is told when it fails: the next time comes soon.
   */
  async #refresh(): Promise<void> {
    const [shown, id] = [this.tickets.value ?? [], this.selectedId.peek()];
    try {
      const fresh = (await this.#fetch()).find((ticket) => ticketId(ticket) === id);
      // What the customer has changed meanwhile is newer.
      if (!fresh || this.tickets.value !== shown || this.tickets.isLoading) return;
      this.tickets.hold(shown.map((ticket) => (ticketId(ticket) === id ? fresh : ticket)));
    } catch (error) {
      debugLog('The tickets stay as they were', error);
    }
  }

  async #fetch(): Promise<readonly TicketModel[]> {
    return readOwnRows(await this.#api.getJson('/market/tickets/byClient'), readTicket);
  }
}

/** What tells a ticket from the others. */
export function ticketId({ id, code, name }: TicketModel): number | string {
  return id ?? code ?? name;
}
