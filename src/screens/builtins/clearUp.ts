import { translate } from '../../core/translations/translate';
import type { AsyncScriptInterpreter } from '../../script';
import { showChoiceDialog } from '../../widgets/dialogs/showChoiceDialog';
import { groundOf } from '../scripts/Ground';
import { isOfTap, paymentOf, ToldByApp } from '../scripts/taps';
import { closeWaitCards } from './waitCards';

/** After a run that has ended with an error: nobody may be left waiting for it, or in doubt about a payment. */
export async function clearUp(interpreter: AsyncScriptInterpreter, error: unknown): Promise<void> {
  const isPaying = paymentOf(interpreter)?.isOpen;
  const isAwaited = closeWaitCards(interpreter) || isOfTap(interpreter) || isPaying;
  const { isOver, service } = interpreter.life;
  if (!isAwaited || service.isOver || error instanceof ToldByApp) return;
  if (isPaying) await sayItBroke();
  else if (!isOver) await groundOf(interpreter)?.act(() => warn('SCREENS.FAILED'));
}

/** For a script that has taken the PIN, and can't tell what has become of it. */
export function sayItBroke(): Promise<boolean> {
  return warn('SCREENS.BROKE_OFF');
}

function warn(text: string): Promise<boolean> {
  return showChoiceDialog({
    title: translate('SCREENS.WARNING'),
    message: translate(text),
    actions: [{ label: translate('OK') }],
  });
}
