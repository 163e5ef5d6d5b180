import { ApiClient } from '../../../backend/ApiClient';
import { acceptedAnswer } from '../../../backend/acceptedAnswer';
import { Loaded } from '../../../backend/Loaded';
import { reasonOf } from '../../../backend/reasonOf';
import type { Container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { translate } from '../../../core/translations/translate';
import { type Fields, fieldsOf, textOf } from '../../../core/values/fieldReaders';
import { pathSegment } from '../../../core/values/pathSegment';
import { askToConfirm } from '../../../widgets/dialogs/askToConfirm';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { changeListed } from '../../catalogue/changeListed';
import { explainChange } from '../../catalogue/explainChange';
import { readOwnRows } from '../../catalogue/readOwnRows';
import { isCancelled, type OrderLine, type PlacedOrder, readOrder } from './PlacedOrder';

/** In days. */
const REFUND_TAKES = '2';

/** What the customer has ordered. */
export class OrdersStore {
  readonly orders = new Loaded<readonly PlacedOrder[]>(
    () => this.#fetch(),
    (error) => reasonOf(error, 'MARKETPLACE', 'MARKETPLACE.GET_ORDERS_ERROR'),
  );
  readonly #api: ApiClient;

  constructor(container: Container) {
    this.#api = container.get(ApiClient);
  }

  find(id: number): PlacedOrder | undefined {
    return this.orders.value?.find((order) => order.id === id);
  }

  /**
   * Something may have been delivered since the list was read: then it can't be cancelled any more. Nobody has asked for
   * this look: where it fails, the list stays as it is, without a word.
   */
  async lookAgain(): Promise<void> {
    const known = this.orders.value;
    try {
      const orders = await this.#fetch();
      // A cancellation brings a newer list.
      if (this.orders.value === known && !this.orders.isLoading) this.orders.hold(orders);
    } catch (error) {
      debugLog('The orders stay as they were', error);
    }
  }

  /** Tells the shop that somebody looks at an order. Its answer is of no use: each line says how far it is. */
  async noteVisit(): Promise<void> {
    try {
      await this.#api.getJson('/market/all-commande-status');
    } catch (error) {
      debugLog('The shop hasn’t heard of a visit', error);
    }
  }

  /** `leave` is called after a success, before the customer reads so. */
  async cancelOrderLine(order: PlacedOrder, line: OrderLine, leave: () => void): Promise<void> {
    const question = translate('MARKETPLACE.CONFIRM_CANCEL', { params: { NAME: line.name } });
    const isSure = await askToConfirm(question, {
      okLabel: translate('YES'),
      cancelLabel: translate('NO'),
    });
    if (!isSure) return;
    let ORDER_ID = order.orderNumber;
    try {
      const { data } = await whileWaiting(() => this.#cancel(line));
      ORDER_ID = textOf(fieldsOf(data).orederId) ?? ORDER_ID;
    } catch (error) {
      // When the list says that it is cancelled, only the answer was lost.
      if (!this.#isCancelled(line)) {
        return showErrorToast(explainChange(error, 'MARKETPLACE.ECHEC_CANCEL_COMMAND'));
      }
    }
    leave();
    await showSuccessDialog(
      translate('MARKETPLACE.CANCEL_COMMAND', { params: { ORDER_ID, CANCEL_DAY: REFUND_TAKES } }),
      { buttons: 'back' },
    );
  }

  async #fetch(): Promise<readonly PlacedOrder[]> {
    return readOwnRows(await this.#api.getJson('/market/orders/byClient'), readOrder);
  }

  #isCancelled({ orderLineNumber }: OrderLine): boolean {
    const lines = (this.orders.value ?? []).flatMap((order) => order.orderLines);
    return lines.some((line) => line.orderLineNumber === orderLineNumber && isCancelled(line));
  }

  #cancel({ orderLineNumber }: OrderLine): Promise<Fields> {
    const path = `/market/orders/annuler-commande/${pathSegment(orderLineNumber)}`;
    return changeListed(
      async () => acceptedAnswer(await this.#api.getJson(path, { onlyOnce: true })),
      () => this.orders.load(),
    );
  }
}
