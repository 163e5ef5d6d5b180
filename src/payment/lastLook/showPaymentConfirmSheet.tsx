import type { ComponentChildren } from 'preact';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { showChooserSheet } from './showChooserSheet';
import { WalletChooserField } from './WalletChooserField';
import type { WalletChooserSettings } from './WalletChooserStore';

export type PaymentConfirmOptions = Pick<WalletChooserSettings, 'addTelco' | 'justTelco' | 'walletCode'>;

/**
 * Shows what is about to be paid above the accounts that may pay it. Answers true when the customer continued, false
 * however else the sheet closes. The chosen account is then the live value "selectedWallet".
 */
export function showPaymentConfirmSheet(
  content: ComponentChildren,
  amount: number,
  options: PaymentConfirmOptions = {},
): Promise<boolean> {
  container.get(StoreData).liveState.putLiveValue('extra__', null);
  return showChooserSheet(translate('CONFIRM_PAYMENT'), content, (onChoiceChange) => (
    <WalletChooserField {...options} amount={amount} onChoiceChange={onChoiceChange} />
  ));
}
