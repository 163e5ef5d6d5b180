import { translate } from '../../core/translations/translate';
import { showAddFavoriteSheet } from '../favorites/showAddFavoriteSheet';
import { showErrorToast } from '../toasts/showErrorToast';
import { showWarningToast } from '../toasts/showWarningToast';
import { fitsQrCode } from './fitsQrCode';
import { scanCode } from './scanQrCode';

/** The favourites that hold codes to be shown, such as that of a loyalty card. */
export const QR_CODES = 'QR_CODES';

/**
 * Scans a code, and keeps it under a name of the customer's choice. Answers whether it was kept. Bars come back as a QR
 * code, which many tills can't read.
 */
export async function keepQrCode(): Promise<boolean> {
  const code = await scanCode();
  if (!code) return false;
  const { text: value, hasBars } = code;
  if (!fitsQrCode(value)) {
    showErrorToast(translate('QR_PAGE.CODE_TOO_LONG'));
    return false;
  }
  const isKept = await showAddFavoriteSheet({ key: QR_CODES, value, valueIs: 'hidden' });
  if (isKept && hasBars) showWarningToast(translate('QR_PAGE.BARS_KEPT'));
  return isKept;
}
