import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { ZmyAccountGuard } from '../guards/ZmyAccountGuard';
import { comingSoon, moduleOf, page } from './rows';

/** Where it is mounted, each visit is counted already. */
export const financialServicesModule = moduleOf({
  '': page('/', comingSoon('FINANCIAL_SERVICES'), [new ZmyAccountGuard()]),
  subscription: page('/subscription', comingSoon('FINANCIAL_SUBSCRIPTION'), [
    new ZmyAccountGuard(),
    new ServiceKeyGuard('ZMY.SERVICES.FINANCIAL.SUBSCRIPTION'),
  ]),
  w2b_b2W: page('/bank', comingSoon('W2B_B2W'), [
    new ZmyAccountGuard(),
    new ServiceKeyGuard('ZMY.SERVICES.FINANCIAL.W2B_B2W'),
  ]),
});
