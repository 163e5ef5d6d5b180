/*
 * Lays out the facts of one transaction in a FactSheet, under the same title and signed amount
 * that its card shows. Below them come buttons to redo the transfer or to call, each behind its
 * own flag from the back end. The number shown, the one called and the one paid again all come
 * from counterpartNumber, so they agree.
 */
import { container } from '../../../core/Container';
import { queryText } from '../../../core/navigation/address';
import { NavDirection } from '../../../core/navigation/Navigator';
import { openRoute } from '../../../core/navigation/navigation';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { openOutside } from '../../../platform/openOutside';
import { formatDateTimeLong } from '../../../widgets/dates/dateTexts';
import { ActionButton } from '../../../widgets/sheets/ActionButton';
import { FactSheet } from '../FactSheet';
import type { TransactionItem } from './TransactionItem';
import { counterpartNumber, signedAmount, transactionTitle } from './transactionTexts';

export function TransactionDetails({ item }: { item: TransactionItem }) {
  const { msisdn } = container.get(StoreData).data;
  // Other services pass undefined as the contact, even if the back end sent a name for them.
  const name = ['P2P', 'MERCHPAY'].includes(item.service) ? item.fromToName : undefined;
  return (
    <FactSheet
      title={transactionTitle(item, msisdn)}
      amount={signedAmount(item)}
      facts={[
        [translate('RECAP_PAGE.CONTACT'), name],
        [translate('LAST_TRANSACTIONS_PAGE.NUMBER'), counterpartNumber(item)],
        [translate('LAST_TRANSACTIONS_PAGE.DATE'), formatDateTimeLong(item.date, { separator: '/' })],
        [translate('RECAP_PAGE.TXNID'), item.transactionId],
      ]}
    >
      {item.canRemake && (
        <ActionButton label={translate('RESUME_REDO_CHOICE')} onTap={() => redoTransfer(item)} />
      )}
      {item.canCallFrom && (
        <ActionButton label={translate('LAST_TRANSACTIONS_PAGE.CALL')} onTap={() => call(item)} />
      )}
    </FactSheet>
  );
}

function redoTransfer(item: TransactionItem): void {
  // The new transfer starts with the same number and the unsigned amount, not the signed text
  // shown in the sheet.
  const query = queryText({ to: counterpartNumber(item), amount: item.transactionAmount });
  void openRoute('/zmy/transfert/from-wallet/', { query, direction: NavDirection.REPLACE });
}

function call(item: TransactionItem): void {
  // Blanks and other signs are removed, but a leading plus stays: "71 00 00 02" is dialled as
  // "71000002".
  openOutside(`tel:${counterpartNumber(item).replace(/(?!^\+)\D/g, '')}`);
}
