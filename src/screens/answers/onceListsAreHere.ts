import { untracked } from '@preact/signals';
import { translate } from '../../core/translations/translate';
import { inTime } from '../../core/values/inTime';
import { whenTrue } from '../../core/whenTrue';
import type { Interpreter } from '../../script';
import { showToast } from '../../widgets/toasts/showToast';
import { groundOf } from '../scripts/Ground';
import { isOfTap } from '../scripts/taps';

/** Those that have waited for a list in vain. */
const tired = new WeakSet<Interpreter>();

/**
 * Reads answers for a script. That of a tap waits a moment, once, where the list that something was chosen from is loaded
 * anew, since it may not have that any more.
 */
export function onceListsAreHere<T>(
  reader: Interpreter,
  fields: readonly { counts(): boolean }[],
  read: () => T,
): T | Promise<T> {
  const areHere = () => fields.every((field) => field.counts());
  if (!isOfTap(reader) || tired.has(reader) || untracked(areHere)) return read();
  return inTime(whenTrue(areHere)).then(() => {
    if (!untracked(areHere)) giveUp(reader);
    return read();
  });
}

/** Its page may do nothing without the answer, or ask for it as if there were none. */
function giveUp(reader: Interpreter): void {
  tired.add(reader);
  if (groundOf(reader)?.isInFront ?? true) showToast(translate('SCREENS.LIST_LATE'));
}
