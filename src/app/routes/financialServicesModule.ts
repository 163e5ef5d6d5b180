import { countsUse } from '../guards/countsUse';
import { needsZmyAccount } from '../guards/needsZmyAccount';
import { comingSoon, moduleOf, page } from './rows';

/** Where it is mounted, each visit is counted already. */
export const financialServicesModule = moduleOf({
  '': page('/', comingSoon('FINANCIAL_SERVICES'), [needsZmyAccount]),
  subscription: page('/subscription', comingSoon('FINANCIAL_SUBSCRIPTION'), [
    needsZmyAccount,
    countsUse('ZMY.SERVICES.FINANCIAL.SUBSCRIPTION'),
  ]),
  w2b_b2W: page('/bank', comingSoon('W2B_B2W'), [
    needsZmyAccount,
    countsUse('ZMY.SERVICES.FINANCIAL.W2B_B2W'),
  ]),
});
