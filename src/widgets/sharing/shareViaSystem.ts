import { translate } from '../../core/translations/translate';
import { shareText } from '../../platform/shareText';
import { showToast } from '../toasts/showToast';

/** Sends a text to whomever the customer picks. */
export async function shareViaSystem(text: string, subject?: string): Promise<void> {
  const outcome = await shareText(text, subject);
  if (outcome === 'copied') showToast(translate('SHARING.COPIED'));
}
