import { translate } from '../../core/translations/translate';
import type { AsyncScriptInterpreter } from '../../script';
import { showChoiceDialog } from '../../widgets/dialogs/showChoiceDialog';
import { groundOf } from '../scripts/Ground';
import { isOfTap, paymentOf } from '../scripts/taps';
import { closeWaitCards } from './waitCards';

/** After a run that has ended with an error: nobody may be left waiting for it, or in doubt about a payment. */
export async function clearUp(interpreter: AsyncScriptInterpreter): Promise<void> {
  const isAwaited = closeWaitCards(interpreter) || isOfTap(interpreter);
  const { isOver, service } = interpreter.life;
  if (!isAwaited || service.isOver) return;
  const payment = paymentOf(interpreter);
  if (payment?.hasSent || payment?.hasLastWord) await payment.tellItself();
  else if (!isOver) await groundOf(interpreter)?.act(sayItFailed);
}

function sayItFailed(): Promise<boolean> {
  return showChoiceDialog({
    title: translate('SCREENS.WARNING'),
    message: translate('SCREENS.FAILED'),
    actions: [{ label: translate('OK') }],
  });
}
