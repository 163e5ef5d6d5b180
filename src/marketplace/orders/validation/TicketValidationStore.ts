import { signal } from '@preact/signals';
import { ApiClient } from '../../../backend/ApiClient';
import { acceptedAnswer, hasUnclearWords } from '../../../backend/acceptedAnswer';
import { Loaded } from '../../../backend/Loaded';
import { reasonOf } from '../../../backend/reasonOf';
import type { Container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { textOf } from '../../../core/values/fieldReaders';
import { pathSegment } from '../../../core/values/pathSegment';
import { scanQrCode } from '../../../widgets/codes/scanQrCode';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { showUnderWayDialog } from '../../../widgets/dialogs/showUnderWayDialog';
import { configMask } from '../../../widgets/fields/configMask';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { readTicket } from '../../catalogue/events/TicketModel';
import { readOwnRows } from '../../catalogue/readOwnRows';

/** Lets people in whose tickets are good. */
export class TicketValidationStore {
  readonly number = signal('');
  /** Those that were let in before. */
  readonly history = new Loaded(async () =>
    readOwnRows(await this.#api.getJson('/market/tickets/history-by-Client'), readTicket),
  );
  readonly #api: ApiClient;

  constructor(container: Container) {
    this.#api = container.get(ApiClient);
  }

  get mask(): string {
    return configMask('MERCHANT_CODE_MASK', '00-00-00');
  }

  /** Some codes are the address of a page, with the number at its end. */
  async scan(): Promise<void> {
    const text = await scanQrCode();
    if (text === undefined) return;
    this.number.value = text.slice(text.lastIndexOf('/') + 1);
    if (this.number.value) await this.validate();
    else showErrorToast(translate('MARKETPLACE.TICKET.INVALID_QRCODE'));
  }

  async validate(): Promise<void> {
    const number = this.number.peek().replace(/[\s-]/g, '');
    if (!number) return showErrorToast(translate('MARKETPLACE.TICKET.INPUT_TICKET_INVALID'));
    try {
      const path = `/market/tickets/validate/${pathSegment(number)}`;
      const answer = await whileWaiting(() => this.#api.getJson(path, { onlyOnce: true }));
      const message = textOf(acceptedAnswer(answer, {}).message);
      if (!message) throw new TypeError('The answer doesn’t say whether the ticket is good');
      // A full field takes no more digits: the next guest would get in with this number.
      this.number.value = '';
      await showSuccessDialog(message, { buttons: 'back' });
    } catch (error) {
      // Words that may mean anything stand under neither a tick nor a cross.
      const show = hasUnclearWords(error) ? showUnderWayDialog : showErrorDialog;
      await show(reasonOf(error, 'MARKETPLACE.TICKET', 'MARKETPLACE.TICKET.RECOVERY_TICKET_FAILED'));
    }
  }
}
