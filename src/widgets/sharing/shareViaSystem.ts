import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { shareText } from '../../platform/shareText';
import { showMessageSheet } from '../sheets/showMessageSheet';
import { showToast } from '../toasts/showToast';

/** Sends a text to whomever the customer picks. Where the browser neither shares nor copies, the customer can copy it. */
export async function shareViaSystem(text: string, subject?: string): Promise<void> {
  try {
    const outcome = await shareText(text, subject);
    if (outcome === 'copied') showToast(translate('SHARING.COPIED'));
  } catch (error) {
    debugLog('The text was neither shared nor copied', error);
    await showMessageSheet(text, {
      title: translate('SHARING.TO_COPY'),
      buttons: 'back',
      cancelLabel: translate('CLOSE'),
    });
  }
}
