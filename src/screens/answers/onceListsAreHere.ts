import { untracked } from '@preact/signals';
import { inTime } from '../../core/values/inTime';
import { whenTrue } from '../../core/whenTrue';
import type { Interpreter } from '../../script';
import { isOfTap } from '../scripts/taps';

/**
 * Reads answers for a script. That of a tap waits a moment where the list that something was chosen from is loaded anew,
 * since it may not have that any more.
 */
export function onceListsAreHere<T>(
  reader: Interpreter,
  fields: readonly { counts(): boolean }[],
  read: () => T,
): T | Promise<T> {
  const areHere = () => fields.every((field) => field.counts());
  if (!isOfTap(reader) || untracked(areHere)) return read();
  return inTime(whenTrue(areHere)).then(read);
}
