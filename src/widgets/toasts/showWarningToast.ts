import { translate } from '../../core/translations/translate';
import { showToast } from './showToast';

/** For something that went wrong beside what the customer is doing. */
export function showWarningToast(message: string): void {
  showToast(message, { closeLabel: translate('CLOSE'), background: '#ffce00', textColor: '#151a2d' });
}
