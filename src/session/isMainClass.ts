import { configValue } from '../backend/configValue';
import type { StoreData } from '../core/StoreData';

/** The class of the operator's own customers. */
export function mainClass(): string {
  return configValue('CLASSIFY', 'text', 'CQL');
}

/** Whether somebody is a customer of the operator's own, rather than of another network; who isn't known to be, is. */
export function isMainClass({ data }: StoreData): boolean {
  return (data.class ?? mainClass()) === mainClass();
}
