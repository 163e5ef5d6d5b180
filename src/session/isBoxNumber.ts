import { configPattern } from '../backend/configPattern';
import { container } from '../core/Container';
import { Live } from '../core/Live';
import { StoreData } from '../core/StoreData';

/** How the operator tells such lines. */
export const boxPattern = new Live('boxMsisdnRegexp', (held) => (held instanceof RegExp ? held : undefined));

/** Whether one of the customer's lines is the internet at home. */
export function isBoxNumber(number: string): boolean {
  const pattern = boxPattern.in(container.get(StoreData)) ?? new RegExp(configPattern('BOX_REGEX', '[A-Z]'));
  return pattern.test(number);
}
