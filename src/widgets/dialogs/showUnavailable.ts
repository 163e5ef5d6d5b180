import { translate } from '../../core/translations/translate';
import { showChoiceDialog } from './showChoiceDialog';

/** For taps and links that lead to nothing now; `reason` is the operator's own text. */
export async function showUnavailable(reason = ''): Promise<void> {
  await showChoiceDialog({
    title: translate('UNAVAILABLE'),
    message: reason || translate('SERVICE_TEMPORARY_UNAVAILABLE'),
    actions: [{ label: translate('OK') }],
  });
}
