import { translate } from '../../core/translations/translate';
import { showToast } from './showToast';

/** The same in light and dark mode, so that it is known at a glance. */
const ERROR_COLORS = { background: '#cd3c14', textColor: '#ffffff' };

/** An absent or empty message becomes the general one. */
export function showErrorToast(message?: string | null): void {
  showToast(message || translate('NO_RETURN_ERROR'), {
    closeLabel: translate('CLOSE'),
    ...ERROR_COLORS,
  });
}
