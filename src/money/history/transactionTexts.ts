import { serviceInHistory } from '../../catalogue/services/builtInServices';
import { translate } from '../../core/translations/translate';
import { tryParseNumber } from '../../core/values/tryParseNumber';
import { storedNumberText } from '../../widgets/contacts/numberText';
import { personName } from '../../widgets/contacts/personName';
import { formatMoney } from '../../widgets/format/formatMoney';
import type { TransactionItem } from './TransactionItem';

/** From one of the customer's own wallets to another. */
const WITHIN = 'INTERWALLET';
/** Money can only leave by these. */
const ONE_WAY = new Set(['CASHOUT', 'IRTOUT']);
/** By these it leaves unless the back end says that it came. */
const MOSTLY_OUT = new Set(['MERCHPAY', 'P2P']);

/** The back end may have services that the app has no name for yet: their code tells them apart. */
export function serviceLabel(code: string): string {
  if (!code) return '';
  return translate(`LAST_TRANSACTIONS_PAGE.${code}`, {
    fallbackKey: serviceInHistory(code)?.translationKey ?? 'LAST_TRANSACTIONS_PAGE.OTHER_SERVICE',
    params: { SERVICE: code },
  });
}

/** What a transaction was, and with whom: "Transfert à Thabo Moeti". It never says otherwise than the amount's sign. */
export function transactionTitle(item: TransactionItem): string {
  const isReceived = directionOf(item) === 'in';
  if (item.service === 'MERCHPAY' && isReceived) return translate('LAST_TRANSACTIONS_PAGE.MERCHPAY_FROM');
  if (item.service !== 'P2P') return serviceLabel(item.service);
  const key = isReceived ? 'LAST_TRANSACTIONS_PAGE.P2P_FROM' : 'LAST_TRANSACTIONS_PAGE.P2P_TO';
  return translate(key, { params: { NAME: counterpartName(item) } });
}

/** Who it was with, where the title doesn't say so and the back end does. Bills name a company in the place of a number. */
export function partnerName({ service, fromTo, fromToName }: TransactionItem): string {
  if (service === 'P2P') return '';
  const number = stripReceiverTag(fromTo);
  return personName({ name: fromToName, msisdn: number }) || (/^\+?\d+$/.test(number) ? '' : number);
}

/** Who it was with: by name, else by number. */
export function counterpartName(item: TransactionItem): string {
  return calledName(item) || storedNumberText(stripReceiverTag(item.fromTo));
}

/** What somebody is called; "" for a number without a name. */
export function calledName({ fromTo, fromToName, contactName = fromToName }: TransactionItem): string {
  return personName({ name: contactName, msisdn: stripReceiverTag(fromTo) });
}

/** As others may read it: what the customer calls somebody is none of their business. */
export function forOthers(item: TransactionItem): TransactionItem {
  return { ...item, contactName: undefined };
}

/** Some numbers come with a tag before them. */
export function stripReceiverTag(number: string): string {
  return number.replace(/ZMY;RECEIVER:/gi, '');
}

/** Whether money went or came; neither when it stayed with the customer, or the back end doesn't say. */
export function directionOf({ service, transactionType }: TransactionItem): 'out' | 'in' | undefined {
  if (service === WITHIN) return undefined;
  if (ONE_WAY.has(service)) return 'out';
  if (transactionType === 'CR') return 'in';
  return MOSTLY_OUT.has(service) || transactionType === 'DB' ? 'out' : undefined;
}

/** An amount that is no number is shown as it came. */
export function amountText({ transactionAmount }: TransactionItem): string {
  const amount = tryParseNumber(transactionAmount);
  return amount === undefined ? transactionAmount : formatMoney(amount);
}

export function signedAmount(item: TransactionItem): string {
  const text = amountText(item);
  return text && directionOf(item) === 'out' ? `-\u00a0${text}` : text;
}
