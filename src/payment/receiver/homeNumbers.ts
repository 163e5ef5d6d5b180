import { configPattern } from '../../backend/configPattern';

/** A regular expression for the numbers of Corvane's own network. */
export function homeNumberPattern(): string {
  return configPattern('LOCAL_MSISDN_REGEXP', '^((0|[+])?267)?([7]([0-9]){7})$');
}

export function isHomeNumber(number: string): boolean {
  return new RegExp(homeNumberPattern()).test(number);
}
