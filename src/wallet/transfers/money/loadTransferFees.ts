import { addMoney } from '../../../core/values/addMoney';
import type { TariffService } from '../../accounts/tariffs/TariffService';
import type { Road } from '../receiver/Receiver';

export interface TransferFees {
  transferFee: number;
  /** What the receiver pays to take the money out at an agent. */
  operationFee: number;
}

export type PriceTerms = [road: Exclude<Road, 'abroad'>, amount: number, withCharge: boolean];

/**
 * What a transfer within the country costs by the price list; one that is not on the list is free. Fails when the
 * price can't be known.
 */
export async function loadTransferFees(
  tariffs: Pick<TariffService, 'computeTariffFee'>,
  ...[road, amount, withCharge]: PriceTerms
): Promise<TransferFees> {
  const priceOf = async (sum: number, tariff: string, service: string) =>
    Number((await tariffs.computeTariffFee(sum, tariff, service)) ?? 0);
  if (road === 'otherNetwork')
    return { transferFee: await priceOf(amount, 'TNO_TRANS', 'TNO'), operationFee: 0 };
  const operationFee = await priceOf(amount, 'COUT', 'PRINCIPAL');
  const sent = withCharge ? addMoney(amount, operationFee) : amount;
  return { transferFee: await priceOf(sent, 'TRANS', 'Botswana'), operationFee };
}
