import type { ComponentChildren } from 'preact';
import { translate } from '../core/translations/translate';
import { formatMoney } from '../widgets/format/formatMoney';
import type { IconName } from '../widgets/icons/AppIcon';
import { IconMark } from '../widgets/icons/IconMark';
import { type Detail, DetailRows } from '../widgets/receipt/DetailRows';
import type { IncludedSum } from '../widgets/receipt/Receipt';
import { NoticeLine } from '../widgets/sections/NoticeLine';
import styles from './PaymentRecapSheet.module.css';
import { BeneficiaryText } from './receiver/BeneficiaryText';

interface PaymentRecapSheetProps {
  receiver: {
    /** "" where nobody knows it. */
    name: string;
    /** The phone number, the code or the account, as people read it. A place has none. */
    line?: string;
    /** What it is, where that is no person. */
    icon?: IconName;
    /** Takes the icon's place. */
    mark?: ComponentChildren;
    /** What the customer has to know about this one before paying. */
    notice?: string;
  };
  /** A text, or the key of one. */
  title: string;
  /** Of the three sums, those above 0 are shown. */
  amount?: number;
  /** A part of the amount, such as what the receiver pays to withdraw it. */
  included?: IncludedSum;
  /** Null when nobody knows them. */
  fees?: number | null;
  /** They are taken off the amount, and not added to it. */
  feesTakenOff?: boolean;
  total?: number;
  amountLabel?: string;
  feesLabel?: string;
  totalLabel?: string;
  /** What is paid for, such as tickets. */
  details?: readonly Detail[];
  /** The same where it takes more than words, such as the card of a bundle. */
  children?: ComponentChildren;
}

/** Who gets what, what that is made up of, and the total: the last look before the PIN. */
export function PaymentRecapSheet({
  receiver: {
    name,
    line,
    icon = line === undefined ? 'agence' : 'app_user',
    mark = <IconMark icon={icon} size={44} />,
    notice,
  },
  title,
  amount = 0,
  included,
  fees = 0,
  feesTakenOff = false,
  total = 0,
  amountLabel = 'AMOUNT',
  feesLabel = 'FEES',
  totalLabel = 'TOTAL_AMOUNT',
  details = [],
  children,
}: PaymentRecapSheetProps) {
  return (
    <div class={styles.recap}>
      <h2 class={styles.title}>{translate(title)}</h2>
      <div class={styles.receiver}>
        {mark}
        <BeneficiaryText name={name} number={line} />
        <NoticeLine text={notice} />
      </div>
      {details.some(([, text]) => text) && (
        <dl>
          <DetailRows details={details} />
        </dl>
      )}
      {children}
      <dl>
        <Sum label={translate(amountLabel)} value={amount > 0 && formatMoney(amount)} />
        <Sum label={included?.label} value={included && formatMoney(included.amount)} />
        <Sum label={translate(feesLabel)} value={Number(fees) > 0 && formatMoney(Number(fees))} />
        <Sum label={translate(totalLabel)} value={total > 0 && formatMoney(total)} isTotal />
      </dl>
      <NoticeLine
        text={
          fees === null
            ? translate(feesTakenOff ? 'PAYMENT.FEES_TAKEN_OFF' : 'PAYMENT.FEES_UNKNOWN')
            : undefined
        }
      />
    </div>
  );
}

function Sum({ label, value, isTotal }: { label?: string; value?: string | false; isTotal?: boolean }) {
  if (!value) return null;
  return (
    <div class={`${styles.sum} ${isTotal ? styles.total : ''}`}>
      <dt>{label}</dt>
      <dd>{value}</dd>
    </div>
  );
}
