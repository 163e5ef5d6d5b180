import type { Container } from '../../../core/Container';
import type { Texts } from '../../../core/navigation/route';
import { TariffService } from '../../../money/tariffs/TariffService';
import { AmountFee } from '../../../payment/amount/AmountFee';
import { leaveForm } from '../../../payment/leaveForm';
import { pay } from '../../../payment/pay';
import { PayeeForm } from '../../../payment/payee/PayeeForm';
import { configMask } from '../../../widgets/fields/configMask';
import { WITHDRAWAL_TARIFF } from '../withdrawalFee';
import { cashoutPayment } from './cashoutPayment';

export const AGENTS = {
  qrType: 'CASHOUT',
  mask: () => configMask('CASHOUT_AGENT_CODE_MASK', '00-00-00'),
} as const;

/** Takes money out at an agent, who is known by a code. */
export class CashoutStore {
  readonly form = new PayeeForm({ ...AGENTS, isWhole: true });
  readonly #fee: AmountFee;
  readonly dispose: () => void;

  constructor(
    container: Container,
    private readonly leavePage: () => void,
  ) {
    const { amount } = this.form.amountEntry;
    this.#fee = new AmountFee(container.get(TariffService), amount, WITHDRAWAL_TARIFF);
    this.dispose = this.#fee.dispose;
  }

  /** A link may name the agent and the amount; with both of them the withdrawal begins at once. */
  start(link: Texts): void {
    if (this.form.fill(link)) void this.submit();
  }

  async submit(): Promise<void> {
    const order = await this.form.take();
    if (!order) return;
    const fee = await this.#fee.take();
    leaveForm(await pay(cashoutPayment({ ...order, fee })), {
      empty: () => this.form.clear(),
      leavePage: this.leavePage,
    });
  }
}
