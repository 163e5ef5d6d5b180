import { configValue } from '../../backend/configValue';
import { translate } from '../../core/translations/translate';
import { storedNumberText } from '../../widgets/contacts/numberText';
import { formatDateTimeLong } from '../../widgets/dates/dateTexts';
import type { Receipt, ReceiptRow } from '../../widgets/receipt/Receipt';
import type { TransactionItem } from './TransactionItem';
import { calledName, signedAmount, stripReceiverTag, transactionTitle } from './transactionTexts';

/** What a past transaction's receipt tells, on the screen and in the picture that is shared. */
export function transactionReceipt(item: TransactionItem): Receipt {
  const facts: readonly (ReceiptRow | false)[] = [
    configValue('DISPLAY_SENDER_ON_RECEIPT', 'boolean', false) &&
      fact('RECAP_PAGE.SENDER', storedNumberText(item.initiator)),
    ...counterpart(item),
    fact('RECAP_PAGE.DATE', formatDateTimeLong(item.date, { separator: '/' })),
    fact('RECAP_PAGE.REF', item.transactionId),
  ];
  return {
    title: transactionTitle(item),
    sums: [{ label: amountLabel(item), value: signedAmount(item) || '–', isMain: true }],
    facts: facts.filter((row): row is ReceiptRow => row !== false && row.value !== ''),
  };
}

/** Bills and the like name a company in the place of a number. */
function counterpart(item: TransactionItem): ReceiptRow[] {
  const number = stripReceiverTag(item.fromTo);
  if (!/^\+?\d+$/.test(number)) return [fact('RECAP_PAGE.CONTACT', item.fromToName || number)];
  const isPerson = ['P2P', 'MERCHPAY'].includes(item.service);
  return [
    fact('RECAP_PAGE.CONTACT', isPerson ? calledName(item) : ''),
    fact('LAST_TRANSACTIONS_PAGE.NUMBER', storedNumberText(number)),
  ];
}

/** The wallet that paid, where it is told. */
function amountLabel({ transactionPayId }: TransactionItem): string {
  const walletKey = `ZMY_WALLET.${transactionPayId}`;
  const label = translate(`RECAP_PAGE.${transactionPayId}`, { fallbackKey: walletKey });
  return transactionPayId && label !== walletKey ? label : translate('AMOUNT');
}

function fact(key: string, value: string): ReceiptRow {
  return { label: translate(key), value };
}
