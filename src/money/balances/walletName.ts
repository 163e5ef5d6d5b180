import { translate } from '../../core/translations/translate';
import type { SoldData } from './SoldData';

/** The app's own name for a wallet, else the operator's. */
export function walletName({ code, title }: Pick<SoldData, 'code' | 'title'>): string {
  return translate(`ZMY_WALLET.${code}`, { fallbackKey: title });
}
