import { configValue } from '../backend/configValue';
import type { StoreData } from '../core/StoreData';

/** Whether somebody is a customer of the operator's own, rather than of another network; who isn't known to be, is. */
export function isMainClass({ data }: StoreData): boolean {
  const mainClass = configValue('CLASSIFY', 'text', 'CQL');
  return (data.class ?? mainClass) === mainClass;
}
