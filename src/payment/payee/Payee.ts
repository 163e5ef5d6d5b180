import { translate } from '../../core/translations/translate';
import { spacedNumber } from '../../core/values/spacedNumber';
import type { Party } from '../dealPayment';

/** Whoever is paid by a code: a shop, or an agent who hands out cash. */
export interface Payee {
  /** As customers know it. */
  code: string;
  /** Gets the money in its place, where the back end says so. */
  agentCode?: string;
  /** As the back end knows it. */
  name?: string;
  /** What the customer calls it, which proves nothing: a wrong digit is somebody else. */
  givenName?: string;
  /** Unknown, or closed. */
  isRefused?: boolean;
  /** The page on which it is paid instead. */
  redirect?: string;
}

export function paidCodeOf({ code, agentCode }: Payee): string {
  return agentCode ?? code;
}

export function shownNameOf({ name, givenName = '' }: Payee): string {
  return name ?? givenName;
}

/** "Épicerie Moeti, 12 34 56" */
function describePayee(payee: Payee): string {
  return [shownNameOf(payee), spacedNumber(payee.code)].filter(Boolean).join(', ');
}

/** What the customer has to know before paying: nothing is wrong with most. */
export function noticeAbout({ name, isRefused }: Payee): string | undefined {
  if (!isRefused) return undefined;
  return name
    ? translate('PAYEE.CLOSED', { params: { NAME: name } })
    : translate('QR_PAGE.BAD_MERCHANT_CODE');
}

/** `codeLabel` is the key of the word for such codes, which stands on the receipt where nobody knows the name. */
export function toPayee(payee: Payee, codeLabel: string): Party {
  const { name, code } = payee;
  return {
    told: describePayee(payee),
    inLastLook: {
      name: shownNameOf(payee),
      line: spacedNumber(code),
      icon: 'yondo_market-place',
      notice: noticeAbout(payee),
    },
    onReceipt: { label: name || translate(codeLabel), value: spacedNumber(code) },
  };
}
