import { queryText } from '../../core/navigation/address';
import { NavDirection } from '../../core/navigation/Navigator';
import { openRoute } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { ReceiptDetails } from '../../widgets/receipt/ReceiptDetails';
import { IconActionButton } from '../../widgets/sheets/IconActionButton';
import type { TransactionItem } from './TransactionItem';
import { transactionReceipt } from './transactionReceipt';
import { forOthers, stripReceiverTag } from './transactionTexts';

/** The receipt of a past transaction, and what can be done with it. */
export function ReceiptSheet({ item }: { item: TransactionItem }) {
  return (
    <ReceiptDetails
      receipt={transactionReceipt(item)}
      receiptForOthers={transactionReceipt(forOthers(item))}
      fileName={`recu_${item.transactionId}.png`}
      phone={item.canCallFrom ? stripReceiverTag(item.fromTo) : undefined}
    >
      {item.canRemake && (
        <IconActionButton
          icon="refresh"
          label={translate('RESUME_REDO_CHOICE')}
          onTap={() => redoTransfer(item)}
        />
      )}
    </ReceiptDetails>
  );
}

function redoTransfer(item: TransactionItem): void {
  const query = queryText({ to: stripReceiverTag(item.fromTo), amount: item.transactionAmount });
  void openRoute('/zmy/transfert/from-wallet/', { query, direction: NavDirection.REPLACE });
}
