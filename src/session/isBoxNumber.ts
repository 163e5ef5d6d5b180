import { configPattern } from '../backend/configPattern';
import { container } from '../core/Container';
import { StoreData } from '../core/StoreData';

/** Whether one of the customer's lines is the internet at home. */
export function isBoxNumber(number: string): boolean {
  const pattern = container.get(StoreData).liveState.getLiveValue('boxMsisdnRegexp');
  const isKnown = pattern instanceof RegExp;
  return (isKnown ? pattern : new RegExp(configPattern('BOX_REGEX', '[A-Z]'))).test(number);
}
