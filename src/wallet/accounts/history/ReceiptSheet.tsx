/*
 * Builds a receipt from a past transaction and uses it twice: on the screen, and as the picture
 * that the share button hands out. Redoing the transfer and calling the other party are offered
 * only where the item's flags allow it. Both of these work with fromTo after stripReceiverTag has
 * been applied.
 */
import { container } from '../../../core/Container';
import { queryText } from '../../../core/navigation/address';
import { NavDirection } from '../../../core/navigation/Navigator';
import { openRoute } from '../../../core/navigation/navigation';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { openOutside } from '../../../platform/openOutside';
import { ReceiptPicture } from '../../../widgets/receipt/ReceiptPicture';
import { ReceiptView } from '../../../widgets/receipt/ReceiptView';
import { IconActionButton } from '../../../widgets/sheets/IconActionButton';
import { useStore } from '../../../widgets/useStore';
import styles from './ReceiptSheet.module.css';
import type { TransactionItem } from './TransactionItem';
import { transactionReceipt } from './transactionReceipt';
import { stripReceiverTag } from './transactionTexts';

/** The receipt of a past transaction, and what can be done with it. */
export function ReceiptSheet({ item }: { item: TransactionItem }) {
  const receipt = transactionReceipt(item, String(container.get(StoreData).data.msisdn));
  // The picture adds a footer that the view on the screen lacks, and its file is named after the
  // transaction.
  const picture = useStore(
    () =>
      new ReceiptPicture(
        { ...receipt, footer: translate('GENERATED_BY_ZMX') },
        `recu_${item.transactionId}.png`,
      ),
  );
  return (
    <>
      <ReceiptView receipt={receipt} showIllustration={false} />
      <div class={styles.actions}>
        {item.canRemake && (
          <IconActionButton
            icon="refresh"
            label={translate('RESUME_REDO_CHOICE')}
            onTap={() => redoTransfer(item)}
          />
        )}
        <IconActionButton icon="share" label={translate('RECAP_PAGE.PRINT')} onTap={picture.share} />
        {item.canCallFrom && (
          <IconActionButton
            icon="phone"
            label={translate('LAST_TRANSACTIONS_PAGE.CALL')}
            onTap={() => call(item)}
          />
        )}
      </div>
    </>
  );
}

function redoTransfer(item: TransactionItem): void {
  // The amount is passed on as the back end wrote it, and so is "" when it told none.
  const query = queryText({ to: stripReceiverTag(item.fromTo), amount: item.transactionAmount });
  void openRoute('/zmy/transfert/from-wallet/', { query, direction: NavDirection.REPLACE });
}

function call(item: TransactionItem): void {
  // Drops all but digits, yet keeps a plus at the very start: "+99 71 00 00 02" becomes
  // "+9971000002", while a plus further on is removed.
  openOutside(`tel:${stripReceiverTag(item.fromTo).replace(/(?!^\+)\D/g, '')}`);
}
