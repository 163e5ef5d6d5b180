import { NavDirection } from '../../core/navigation/Navigator';
import { openRoute } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { OneButton } from '../sheets/ActionButtonRow';
import { showErrorDialog } from './showErrorDialog';

const HISTORY = '/zmy/last-transactions';

/**
 * After an operation on money whose outcome nobody knows: says so, and leads to the history, which takes the page's
 * place. `operation` names it, such as "100 P to Thabo".
 */
export async function showUnknownOutcome(operation: string): Promise<void> {
  const wantsHistory = await showErrorDialog(
    translate('UNKNOWN_OUTCOME.MESSAGE', { params: { operation } }),
    {
      buttons: OneButton.NONE,
      okLabel: translate('UNKNOWN_OUTCOME.HISTORY'),
      isDismissible: false,
      draggable: false,
    },
  );
  if (wantsHistory) void openRoute(HISTORY, { direction: NavDirection.REPLACE });
}
