import { ApiClient } from '../../../backend/ApiClient';
import { acceptedAnswer, isPlainNo } from '../../../backend/acceptedAnswer';
import { ANSWER_PATIENCE_MS } from '../../../backend/missingAnswer';
import { reasonOf } from '../../../backend/reasonOf';
import type { Container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { fieldsOf, textOf } from '../../../core/values/fieldReaders';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { MarketplaceClient } from '../../catalogue/MarketplaceClient';
import type { DeliveryOrder } from './DeliveryOrder';

/** What becomes of the code that a customer reads out. */
type CodeVerdict = 'right' | 'wrong' | 'unknown';

const PATH = '/market/commande';
const CODE_FAILED = 'MARKETPLACE.DELIVERY_ITINERARY.ERROR_WHILE_SEND_OTP_0PERATION';

/** An order at its customer's door: a code that only the customer gets proves that it has arrived. */
export class Handover {
  readonly #api: ApiClient;

  constructor(
    private readonly container: Container,
    private readonly order: DeliveryOrder,
  ) {
    this.#api = container.get(ApiClient);
  }

  /** Answers whether the agent can ask for the code, and the shop's word against that: the customer may have one from before. */
  async sendOtp(): Promise<{ doubt?: string } | undefined> {
    try {
      const body = { numOrder: this.order.number, ...this.#parties };
      const rules = { onlyOnce: true, timeoutMs: ANSWER_PATIENCE_MS };
      const answer = await whileWaiting(() => this.#api.postJson(`${PATH}/send-otp`, body, rules));
      const { message, responseStatus } = fieldsOf(answer);
      if (!textOf(message)) throw new TypeError('No code has been sent');
      return responseStatus === 'KO' ? { doubt: reasonOf(message, 'MARKETPLACE', CODE_FAILED) } : {};
    } catch (error) {
      await showErrorDialog(reasonOf(error, 'MARKETPLACE', CODE_FAILED));
      return undefined;
    }
  }

  async validateOtp(otp: string): Promise<CodeVerdict> {
    try {
      const body = { numCommande: this.order.number, otp: otp.trim(), ...this.#parties };
      const path = `${PATH}/validateSignature`;
      acceptedAnswer(await whileWaiting(() => this.#api.postJson(path, body, { onlyOnce: true })));
      return 'right';
    } catch (error) {
      const isWrong = isPlainNo(error);
      const fallback = isWrong ? 'MARKETPLACE.DELIVERY_ITINERARY.ERROR_WHILE_INVALID_OTP' : CODE_FAILED;
      await showErrorDialog(reasonOf(error, 'MARKETPLACE', fallback));
      return isWrong ? 'wrong' : 'unknown';
    }
  }

  get #parties() {
    return {
      msisdnSender: this.container.get(StoreData).ownNumber,
      idClient: this.container.get(MarketplaceClient).id,
      msisdnClient: this.order.numClient,
    };
  }
}
