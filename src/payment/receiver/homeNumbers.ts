import { configPattern } from '../../backend/configPattern';

/** A regular expression for the numbers of Corvane's own network. */
export function homeNumberPattern(): string {
  return configPattern('LOCAL_MSISDN_REGEXP', '^((0|[+])?267)?([7]([0-9]){7})$');
}

export function isHomeNumber(number: string): boolean {
  return new RegExp(homeNumberPattern()).test(number);
}

/** A regular expression for landlines: the operator's own is an "either/or" that any longer number fits, too. */
export function landlinePattern(): string {
  const pattern = configPattern(
    'FIXE_MSISDN_REGEX',
    String.raw`^(\\+267|267|00267)?[0-9]{7}|(\\+267|267|00267)?[0-9]{10}$`,
  );
  return `^(?:${pattern})$`;
}
