import { translate } from '../../../core/translations/translate';
import { addMoney } from '../../../core/values/addMoney';
import { numberOf, textOf } from '../../../core/values/fieldReaders';
import { formatMoney } from '../../../widgets/format/formatMoney';
import type { ServiceNode } from '../offers/ServiceNode';

export type LoanKind = 'VOICE' | 'DATA';

/** Airtime or data that the customer pays later. */
export interface Loan {
  node: ServiceNode;
  /** "50 P", "100 MB" */
  text: string;
  /** The number in it: by this the back end knows the loan. */
  amount: number;
  /** What has to be paid back, without the fee. */
  price: number;
  fee: number;
  /** What has to be paid back in all. */
  total: number;
  validity: string;
}

/** Nothing for one whose sums can't be read: nobody could say what it costs. */
export function readLoan(node: ServiceNode): Loan | undefined {
  const { data } = node;
  const amount = numberOf(data.amount);
  const price = numberOf(textOf(data.price) ?? data.amount);
  // An empty field stands for no fee.
  const fee = numberOf(textOf(data.fees ?? data.price) ?? 0);
  const isWhole = [amount, price].every(Number.isInteger);
  if (!amount || !price || !isWhole || fee === undefined) return undefined;
  const unit = textOf(data.unit);
  const text = unit === 'MONEY' ? formatMoney(amount) : [amount, unit].filter(Boolean).join(' ');
  const validity = textOf(data.validity);
  return {
    node,
    text,
    amount,
    price,
    fee,
    // Without a fee of its own, the card tells the price in its place.
    total: textOf(data.fees) ? addMoney(price, fee) : price,
    validity: validity ? translate('VALABLE', { params: { X: validity } }) : '',
  };
}
