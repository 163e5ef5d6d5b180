import { oneAtATime } from '../../core/oneAtATime';
import { openSelfRegistration } from './openSelfRegistration';
import { wantsMoneyAccount } from './wantsMoneyAccount';

/**
 * Tells a customer that there is no money account yet, and leads whoever wants one to where it is opened. On a slow network
 * the offer comes late, and by then a tap may have asked for the next one.
 */
export const proposeMoneyAccount = oneAtATime(async () => {
  if (await wantsMoneyAccount()) await openSelfRegistration();
});
