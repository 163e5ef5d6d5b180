import { computed, signal } from '@preact/signals';
import { ApiClient } from '../../../backend/ApiClient';
import { configValue } from '../../../backend/configValue';
import { type Container, container } from '../../../core/Container';
import type { Texts } from '../../../core/navigation/route';
import { translate } from '../../../core/translations/translate';
import { fieldsOf, textOf } from '../../../core/values/fieldReaders';
import { TariffService } from '../../../money/tariffs/TariffService';
import { AmountFee } from '../../../payment/amount/AmountFee';
import { leaveForm } from '../../../payment/leaveForm';
import { pay } from '../../../payment/pay';
import type { Payee } from '../../../payment/payee/Payee';
import { PayeeForm } from '../../../payment/payee/PayeeForm';
import { configMask } from '../../../widgets/fields/configMask';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { shopPayment } from './shopPayment';

/** Market traders have a longer code than shops: their phone number. */
const SHOP_CODE_LENGTH = 6;

export const SHOPS = {
  qrType: 'MERCHANT',
  mask: () => configMask('MERCHANT_CODE_MASK', '00-00-00'),
  check: checkCode,
} as const;

/** Pays a shop by its code. */
export class ShopPaymentStore {
  readonly form = new PayeeForm({
    ...SHOPS,
    onChange: () => {
      this.paysFee.value = false;
    },
  });
  readonly fee: AmountFee;
  /** The customer takes over what the trader pays for the money. */
  readonly paysFee = signal(false);
  readonly isTrader = computed(
    () =>
      this.form.payee.code.value.length > SHOP_CODE_LENGTH &&
      configValue('SMALL_MERCHANT_ENABLED', 'boolean', true),
  );
  readonly continueDisabled = computed(() => {
    const isRefused = this.isTrader.value && this.form.payee.payee.value?.isRefused === true;
    return !this.form.isReady.value || isRefused;
  });
  readonly dispose: () => void;

  constructor(
    it: Container,
    private readonly leavePage: () => void,
  ) {
    const amount = computed(() => (this.isTrader.value ? this.form.amountEntry.amount.value : undefined));
    this.fee = new AmountFee(it.get(TariffService), amount, ['MERCHPAY', 'Compte principal']);
    this.dispose = this.fee.dispose;
  }

  /** A link may name the shop and the amount; with both of them the payment begins at once. */
  start(link: Texts): void {
    if (this.form.fill(link)) void this.submit();
  }

  async submit(): Promise<void> {
    const order = await this.form.take();
    // What the check has found may have switched "continue" off.
    if (!order || this.continueDisabled.peek()) return;
    // One figure for what is shown and what is sent.
    const fee = this.isTrader.peek() && this.paysFee.peek() ? await this.fee.take() : 0;
    if (fee === undefined) {
      this.paysFee.value = false;
      showErrorToast(translate('QR_PAGE.FEES_UNKNOWN'));
      return;
    }
    const end = await pay(shopPayment({ ...order, fee }));
    if (end === 'refused') this.form.payee.checkAnew();
    leaveForm(end, { empty: () => this.form.clear(), leavePage: this.leavePage });
  }
}

async function checkCode(code: string): Promise<Payee> {
  const answer = await container.get(ApiClient).getJson('/wallet-manager/check-merchant-code', {
    query: { code },
  });
  const { valid, nomCourt, agentCode, redirect } = fieldsOf(answer);
  return {
    code,
    agentCode: textOf(agentCode),
    name: textOf(nomCourt),
    isRefused: valid === false,
    redirect: textOf(redirect),
  };
}
