import { container } from '../../core/Container';
import { TariffService } from '../../money/tariffs/TariffService';
import { stillCosts } from '../../payment/amount/stillCosts';

/** Where the price list has the fee for cash from an agent. */
export const WITHDRAWAL_TARIFF = ['COUT', 'PRINCIPAL'] as const;

/** The agent's side reckons the fee itself, and no order names it. One that nobody can tell any longer hasn't changed. */
export function isWithdrawalFeeAgreed(amount: number, fee: number | undefined): Promise<boolean> {
  const tariffs = container.get(TariffService);
  return stillCosts(fee, async () => (await tariffs.currentPriceOf(amount, ...WITHDRAWAL_TARIFF)) ?? fee);
}
