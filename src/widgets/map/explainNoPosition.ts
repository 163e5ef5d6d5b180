import { translate } from '../../core/translations/translate';
import { showChoiceDialog } from '../dialogs/showChoiceDialog';

/** Says all that it takes: browsers don't tell reliably which of it is missing. */
export async function explainNoPosition(): Promise<void> {
  await showChoiceDialog({
    title: translate('MAP.NO_POSITION_TITLE'),
    message: translate('MAP.NO_POSITION'),
    actions: [{ label: translate('OK') }],
  });
}
