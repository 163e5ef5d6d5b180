import { configValue } from '../../backend/configValue';
import { translate } from '../../core/translations/translate';
import { hasLength } from '../../core/values/hasLength';
import { fullNumberText } from '../contacts/numberText';
import { formatDateTimeLong } from '../dates/dateTexts';
import { formatMoney } from '../format/formatMoney';
import type { Detail } from './DetailRows';

/** Who got the money: a label such as "Beneficiary", and a name, number or code. */
export interface ReceiptTarget {
  label: string;
  value: string;
  /** For whoever is sent the receipt: what the customer calls somebody is nobody else's business. */
  valueForOthers?: string;
}

/** A part of the amount, and what it is for. */
export interface IncludedSum {
  label: string;
  amount: number;
}

/** What a receipt tells about an operation. A sum or a date that came as a text is shown as it stands. */
export interface ReceiptData {
  title: string;
  amount: number | string;
  included?: IncludedSum;
  /** Null when nobody knows them. */
  fees?: number | string | null;
  /** The key of a text, as all names of sums. */
  feesLabel?: string;
  tax?: number;
  taxLabel?: string;
  total?: number | string;
  paymentCategory?: string;
  paymentCategoryName?: string;
  target: ReceiptTarget;
  /** What was paid for. */
  details?: readonly Detail[];
  /** What was bought, such as a voucher's or a meter's code. */
  token?: string;
  tokenName?: string;
  /** With it the code can be sent to somebody. */
  tokenShareText?: string;
  bankName?: string;
  accountName?: string;
  firstName?: string;
  lastName?: string;
  description?: string;
  date: Date | string;
  txnId?: string;
  payedWith?: 'ZMX';
}

export interface ReceiptRow {
  label: string;
  value: string;
  /** What everybody looks for first. */
  isMain?: boolean;
}

/** What still has to be typed somewhere, such as on an electricity meter. */
export interface ReceiptCode extends ReceiptRow {
  /** What is sent to somebody. */
  shareText: string;
}

/** A receipt as it is read, on the screen and in the picture that is shared: the same words in both. */
export interface Receipt {
  title: string;
  /** Without it the purchase is of no use: it comes before everything else. */
  code?: ReceiptCode;
  sums: readonly ReceiptRow[];
  facts: readonly ReceiptRow[];
  footer?: string;
}

export function writeReceipt(data: ReceiptData, ownNumber: string): Receipt {
  const money = (value: number | string) => (typeof value === 'string' ? value : formatMoney(value));
  const sum = (label: string, value: number | string = 0) =>
    (typeof value === 'string' || value > 0) && row(translate(label), money(value));
  const fact = (label: string, value: string | undefined) => hasLength(value) && row(translate(label), value);
  const { target, details = [], token, tokenShareText, paymentCategory, date } = data;
  const total = sum('RECAP_PAGE.TOTAL', data.total);
  const code = hasLength(token) && row(data.tokenName ?? translate('RECAP_PAGE.CODE'), token);
  const isForOneself = target.value.replace(/\D/g, '').endsWith(ownNumber);
  const showsSender = configValue('DISPLAY_SENDER_ON_RECEIPT', 'boolean', false) && !isForOneself;

  return {
    title: data.title,
    code: code && tokenShareText ? { ...code, shareText: tokenShareText } : undefined,
    sums: [
      { ...row(translate('AMOUNT'), money(data.amount)), isMain: !total },
      data.included !== undefined && row(data.included.label, money(data.included.amount)),
      sum(
        data.feesLabel ?? 'RECAP_PAGE.FEES',
        data.fees === null ? translate('RECAP_PAGE.FEES_UNKNOWN') : data.fees,
      ),
      sum(data.taxLabel ?? 'RECAP_PAGE.TAX', data.tax),
      total && { ...total, isMain: true },
      fact(data.paymentCategoryName ?? 'RECAP_PAGE.PAYMENT_CATEGORY', paymentCategory),
    ].filter(isGiven),
    facts: [
      showsSender && row(translate('RECAP_PAGE.SENDER'), fullNumberText({ msisdn: ownNumber })),
      row(target.label, target.value),
      ...details.map(([label, text]) => hasLength(text) && row(label, text)),
      !tokenShareText && code,
      fact('RECAP_PAGE.BANK', data.bankName),
      fact('RECAP_PAGE.ACCOUNT_NUMBER', data.accountName),
      fact('RECAP_PAGE.FIRSTNAME', data.firstName),
      fact('RECAP_PAGE.LASTNAME', data.lastName),
      fact('RECAP_PAGE.DESCRIPTION', data.description),
      fact('RECAP_PAGE.DATE', typeof date === 'string' ? date : formatDateTimeLong(date, { separator: '/' })),
      fact('RECAP_PAGE.REF', data.txnId),
    ].filter(isGiven),
    footer: data.payedWith === 'ZMX' ? translate('GENERATED_BY_ZMX') : undefined,
  };
}

function row(label: string, value = ''): ReceiptRow {
  return { label, value };
}

function isGiven(entry: ReceiptRow | false): entry is ReceiptRow {
  return entry !== false;
}
