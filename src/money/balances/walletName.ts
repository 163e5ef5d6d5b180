import { translate } from '../../core/translations/translate';
import type { WalletBalance } from './WalletBalance';

/** The app's own name for a wallet, else the operator's; one that has none is told from others by its code. */
export function walletName({ code, title }: Pick<WalletBalance, 'code' | 'title'>): string {
  return translate(`ZMY_WALLET.${code}`, { fallbackKey: title ?? code });
}
