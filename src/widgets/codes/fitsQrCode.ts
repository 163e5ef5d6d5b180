import { debugLog } from '../../core/debugLog';
import { qrOutline } from './qrOutline';

/** Whether there is room for a text in a QR code: other codes hold more, and so do those of other makers. */
export function fitsQrCode(text: string): boolean {
  try {
    qrOutline(text);
    return true;
  } catch (error) {
    debugLog('A text has no QR code', error);
    return false;
  }
}
