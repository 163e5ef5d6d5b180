import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { type ScriptNative, scriptText } from '../../script';
import { AssetPictures } from '../../widgets/images/AssetPictures';
import { logForAuthor } from '../authors/tellAuthor';
import { globalValues, namedState } from '../scripts/globalValues';
import { callPlatform, findPin, learnPin } from '../scripts/taps';
import { currentUser } from '../services/currentUser';
import { scrambleText } from './scrambleText';

/** Changes a list or map of the script's in place; anything else is left alone. Fails with fewer arguments than that. */
function changing<T>(
  isKind: (value: unknown) => value is T,
  count: number,
  edit: (container: T, args: unknown[]) => unknown,
): ScriptNative {
  return ([container, ...args]) => {
    if (!isKind(container)) return true;
    if (args.length < count) throw new TypeError('An argument is missing');
    edit(container, args);
    return true;
  };
}

const isMap = (value: unknown): value is Map<unknown, unknown> => value instanceof Map;
const isList = (value: unknown): value is unknown[] => Array.isArray(value);

function positionUpTo(last: number, index: unknown): number {
  if (!Number.isInteger(index) || (index as number) < 0 || (index as number) > last) {
    throw new RangeError('No such position in the list');
  }
  return index as number;
}

export const valueBuiltins: Readonly<Record<string, ScriptNative>> = {
  _G_: () => globalValues,
  _state: ([name]) => namedState(scriptText(name)),

  mapPut: changing(isMap, 2, (map, [key, value]) => map.set(key, value)),
  mapRemove: changing(isMap, 1, (map, [key]) => map.delete(key)),
  listAdd: changing(isList, 1, (list, [value]) => list.push(value)),
  listInsert: changing(isList, 2, (list, [index, value]) =>
    list.splice(positionUpTo(list.length, index), 0, value),
  ),
  listRemove: changing(isList, 1, (list, [index]) => list.splice(positionUpTo(list.length - 1, index), 1)),

  log: (values) => {
    const write = import.meta.env.DEV ? logForAuthor : debugLog;
    write(`>${values.map(scriptText).join('\n>')}`);
    return null;
  },
  _version: () => '2.0.0',
  _userId: () => currentUser().msisdn,
  _userName: () => currentUser().name,
  _userData: () => new Map(),
  asset: ([path]) =>
    path === undefined ? '' : container.get(AssetPictures).assetDisplayUrl(scriptText(path)),
  apiCall: (args, interpreter) => callPlatform(args, interpreter),
  __secure__: ([text], interpreter) => {
    const hidden = scrambleText(text);
    const pin = findPin(interpreter, text);
    if (pin) learnPin(interpreter, hidden, pin);
    return hidden;
  },
};
