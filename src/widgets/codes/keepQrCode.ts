import { translate } from '../../core/translations/translate';
import { showAddFavoriteSheet } from '../favorites/showAddFavoriteSheet';
import { showErrorToast } from '../toasts/showErrorToast';
import { fitsQrCode } from './fitsQrCode';
import { scanQrCode } from './scanQrCode';

/** The favourites that hold codes to be shown, such as that of a loyalty card. */
export const QR_CODES = 'QR_CODES';

/** Scans a code, and keeps it under a name of the customer's choice. Answers whether it was kept. */
export async function keepQrCode(): Promise<boolean> {
  const value = await scanQrCode();
  if (!value) return false;
  if (fitsQrCode(value)) return showAddFavoriteSheet({ key: QR_CODES, value, valueIs: 'hidden' });
  showErrorToast(translate('QR_PAGE.CODE_TOO_LONG'));
  return false;
}
