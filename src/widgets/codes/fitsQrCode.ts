import { debugLog } from '../../core/debugLog';
import { qrOutline } from './qrOutline';

/** Whether a QR code has room for a text. Even one that was scanned may need more here: others pack some texts tighter. */
export function fitsQrCode(text: string): boolean {
  try {
    qrOutline(text);
    return true;
  } catch (error) {
    debugLog('A text has no QR code', error);
    return false;
  }
}
