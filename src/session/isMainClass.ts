import { configValue } from '../backend/configValue';
import { customerClass } from '../core/customer';
import type { StoreData } from '../core/StoreData';

/** The class of the operator's own customers. */
export function mainClass(): string {
  return configValue('CLASSIFY', 'text', 'CQL');
}

/** Whether somebody is a customer of the operator's own, rather than of another network; who isn't known to be, is. */
export function isMainClass(storeData: StoreData): boolean {
  return (customerClass.in(storeData) ?? mainClass()) === mainClass();
}
