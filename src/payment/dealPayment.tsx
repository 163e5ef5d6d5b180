import type { ComponentProps } from 'preact';
import { translate } from '../core/translations/translate';
import { addMoney } from '../core/values/addMoney';
import { formatMoney } from '../widgets/format/formatMoney';
import type { Detail } from '../widgets/receipt/DetailRows';
import type { IncludedSum, ReceiptTarget } from '../widgets/receipt/Receipt';
import {
  type Accounts,
  counted,
  type Notice,
  type Order,
  type Payer,
  type Payment,
  type Receipt,
  TELCO,
} from './Payment';
import { PaymentRecapSheet } from './PaymentRecapSheet';

type LastLook = ComponentProps<typeof PaymentRecapSheet>;

/** Who gets it, in each place where that is told. `toReceiver`, `toPayee` and `toMyself` write it. */
export interface Party {
  /** Above the PIN pad, and while nobody knows the end: "Thabo Moeti, 71 00 00 02". */
  told: string;
  inLastLook: LastLook['receiver'];
  onReceipt: ReceiptTarget;
}

/** Who gets how much, and for what: the payment's name, its last look, its receipt and its counts all follow from this. */
export interface Deal {
  /** What it is, above the last look: a text, or the key of one. */
  title: string;
  to: Party;
  /** Without the fees. */
  amount: number;
  /** A part of it, such as what the receiver pays to withdraw it. */
  included?: IncludedSum;
  /** On top of it. Null when nobody can tell. */
  fees?: number | null;
  /** The key of their name, where they have one of their own, such as "Delivery". */
  feesLabel?: string;
  /** What is paid for, and whatever else has to be right. */
  details?: readonly Detail[];
  /** Heads the receipt: a text, or the key of one. */
  doneTitle: string;
  /** Counted after success; after a refusal with "failed_" before it. */
  event?: string;
}

export interface DealOrder extends Omit<Order, 'done'> {
  /** What the receipt has besides, or else; a notice takes its place. */
  done?: Partial<Receipt> | Notice;
}

/** All that doesn't follow from the deal, and whatever is to be told in another way. */
interface Terms extends Partial<Omit<Payment, 'from' | 'order'>> {
  /** The accounts to choose from: the deal says how much leaves them. */
  from: Omit<Accounts, 'amount'> | string | null;
  lastLook?: Partial<LastLook>;
  order: (payer: Payer) => DealOrder;
}

export function dealPayment(deal: Deal, { from, lastLook, order, ...terms }: Terms): Payment {
  const { title, to, amount, included, fees = 0, feesLabel, details, event } = deal;
  const total = totalOf(deal);
  return {
    name: `${formatMoney(amount)} › ${to.told}`,
    summary: (
      <PaymentRecapSheet
        receiver={to.inLastLook}
        title={title}
        // One sum is told once.
        amount={total === amount && !included ? 0 : amount}
        included={included}
        fees={fees}
        feesLabel={feesLabel}
        total={total}
        details={details}
        {...lastLook}
      />
    ),
    from: from !== null && typeof from === 'object' ? { ...from, amount: total ?? amount } : from,
    ...terms,
    order: (payer) => {
      const { done = {}, ...call } = order(payer);
      return {
        ...(event && { events: counted(event, amount, payer), failedEvent: [`failed_${event}`] as const }),
        ...call,
        done: 'message' in done ? done : { ...receiptOf(deal, payer), ...done },
      };
    },
  };
}

function receiptOf(deal: Deal, { wallet }: Payer): Receipt {
  const { doneTitle, to, amount, included, fees, feesLabel, details } = deal;
  return {
    title: translate(doneTitle),
    amount,
    included,
    fees,
    feesLabel,
    total: fees ? totalOf(deal) : undefined,
    target: to.onReceipt,
    details,
    receiptFileName: 'recu.png',
    // Tickets may be free: then no account has paid.
    payedWith: wallet && wallet !== TELCO ? 'ZMX' : undefined,
  };
}

/** Without a known fee nobody can tell it. */
function totalOf({ amount, fees = 0 }: Deal): number | undefined {
  return fees === null ? undefined : addMoney(amount, fees);
}
