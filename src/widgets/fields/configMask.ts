import { configValue } from '../../backend/configValue';
import { roomIn } from './inputMask';

/** A mask of the operator's; the default in place of one that would take no sign at all, such as "## ##". */
export function configMask(key: string, defaultMask: string): string {
  const mask = configValue(key, 'text', defaultMask);
  return roomIn(mask) ? mask : defaultMask;
}
