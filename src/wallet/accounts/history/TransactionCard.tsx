/*
 * Draws one transaction of the history as a button with its title, its time of day and its signed
 * amount. A tap opens a bottom sheet with TransactionDetails for the same item. The card shows no
 * day, so the list around it has to tell it.
 */
import { container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { formatDate } from '../../../widgets/dates/formatDate';
import { AppIcon, type IconName } from '../../../widgets/icons/AppIcon';
import { OneButton } from '../../../widgets/sheets/ActionButtonRow';
import { showAppBottomSheet } from '../../../widgets/sheets/showAppBottomSheet';
import styles from './TransactionCard.module.css';
import { TransactionDetails } from './TransactionDetails';
import type { TransactionItem } from './TransactionItem';
import { isDebit, signedAmount, transactionTitle } from './transactionTexts';

/**
 * Keyed by the service as the back end writes it. A service without an entry here, or an empty
 * one, gets the general transaction icon, so a new service needs no change to be drawn.
 */
const ICONS: Readonly<Record<string, IconName>> = {
  P2P: 'corvane-transfert',
  CASHOUT: 'retrait-money',
  MERCHPAY: 'paiement-marchand',
  BILLPAY: 'corvane-water-electricity',
  TOPUP: 'credit-telephonique',
};

export function TransactionCard({ item }: { item: TransactionItem }) {
  const { msisdn } = container.get(StoreData).data;
  const showDetails = () =>
    showAppBottomSheet(<TransactionDetails item={item} />, {
      buttons: OneButton.CANCEL,
      cancelLabel: translate('CLOSE'),
    });
  return (
    <button type="button" class={styles.card} onClick={showDetails}>
      <span class={styles.icon}>
        <AppIcon name={ICONS[item.service] ?? 'corvane-transaction'} size={20} />
      </span>
      <span class={styles.what}>
        <span class={styles.title}>{transactionTitle(item, msisdn)}</span>
        <time class={styles.time}>{formatDate(item.date, 'HH:mm')}</time>
      </span>
      <strong class={isDebit(item) ? styles.amount : styles.received}>{signedAmount(item)}</strong>
    </button>
  );
}
