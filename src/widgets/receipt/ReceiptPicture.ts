import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { shareFiles } from '../../platform/shareFiles';
import { showErrorToast } from '../toasts/showErrorToast';
import { showSuccessToast } from '../toasts/showSuccessToast';
import { drawReceipt } from './drawReceipt';
import type { Receipt } from './Receipt';

/** A receipt as a picture that the customer sends to somebody. */
export class ReceiptPicture {
  /** Fetched beforehand: the phone opens its share sheet only right after a tap. */
  readonly #logo = new Image();

  constructor(
    private readonly receipt: Receipt,
    private readonly fileName: string,
  ) {
    this.#logo.src = '/assets/app-icon.svg';
  }

  share = async (): Promise<void> => {
    try {
      const picture = await drawReceipt(this.receipt, this.#logo.naturalWidth ? this.#logo : undefined);
      const outcome = await shareFiles([new File([picture], this.fileName, { type: 'image/png' })]);
      if (outcome === 'saved') showSuccessToast(translate('RECAP_PAGE.RECEIPT_SAVED'));
    } catch (error) {
      debugLog('The receipt could not be shared', error);
      showErrorToast(translate('RECAP_PAGE.RECEIPT_FAILED'));
    }
  };
}
