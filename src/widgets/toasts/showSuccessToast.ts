import { translate } from '../../core/translations/translate';
import { showToast } from './showToast';

export function showSuccessToast(message: string): void {
  showToast(message, {
    closeLabel: translate('CLOSE'),
    background: 'var(--color-success)',
    textColor: 'var(--color-surface)',
  });
}
