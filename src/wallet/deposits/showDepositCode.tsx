/*
 * Shows a deposit code as a QR code in a bottom sheet, with the amount and the receiving number
 * beneath it for comparison.
 */
import { translate } from '../../core/translations/translate';
import { spacedNumber } from '../../core/values/spacedNumber';
import { QrCode } from '../../widgets/codes/QrCode';
import { formatMoney } from '../../widgets/format/formatMoney';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';
import styles from './showDepositCode.module.css';

export interface Deposit {
  /** Whose account gets the money. */
  msisdn: string;
  /**
   * A plain number, formatted for display here and turned into text by makeDeposit for the
   * request.
   */
  amount: number;
}

/** For the agent to scan. */
export async function showDepositCode(code: string, { msisdn, amount }: Deposit): Promise<void> {
  const title = translate('DEPOSIT.SHOW_CODE');
  // The sheet's result is dropped, since there is nothing to confirm: closing it is the only way
  // on.
  await showAppBottomSheet(
    <div class={styles.sheet}>
      <h2>{title}</h2>
      <QrCode text={code} size={200} label={translate('DEPOSIT.CODE')} />
      <p>
        <strong class={styles.amount}>{formatMoney(amount)}</strong>
        <br />
        {translate('DEPOSIT.NUMBER')} {spacedNumber(msisdn)}
      </p>
    </div>,
    { buttons: 'back', cancelLabel: translate('CLOSE'), label: title, mayGoBack: () => true },
  );
}
