import { translate } from '../../core/translations/translate';
import { spacedNumber } from '../../core/values/spacedNumber';

/** Whoever is paid by a code: a shop, or an agent who hands out cash. */
export interface Payee {
  /** As customers know it. */
  code: string;
  /** Gets the money in its place, where the back end says so. */
  agentCode?: string;
  /** Nothing when nobody knows. */
  name?: string;
  /** Unknown, or closed. */
  isRefused?: boolean;
  /** The page on which it is paid instead. */
  redirect?: string;
}

export function paidCodeOf({ code, agentCode }: Payee): string {
  return agentCode ?? code;
}

/** "Épicerie Moeti, 12 34 56" */
export function describePayee({ name, code }: Payee): string {
  return [name, spacedNumber(code)].filter(Boolean).join(', ');
}

/** What the customer has to know before paying: nothing is wrong with most. */
export function noticeAbout({ name, isRefused }: Payee): string | undefined {
  if (!isRefused) return undefined;
  return name
    ? translate('PAYEE.CLOSED', { params: { NAME: name } })
    : translate('QR_PAGE.BAD_MERCHANT_CODE');
}

/** As the last look shows receivers. */
export function receiverOf(payee: Payee) {
  return { name: payee.name ?? '', msisdn: payee.code, notice: noticeAbout(payee) };
}
