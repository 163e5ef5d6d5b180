import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { ZmyAccountGuard } from '../guards/ZmyAccountGuard';
import { moduleOf, page } from './rows';

/** Where it is mounted, each visit is counted already. */
export const financialServicesModule = moduleOf({
  '': page(
    '/',
    () => import('../../wallet/payments/banks/FinancialServicesPage').then((it) => it.FinancialServicesPage),
    [new ZmyAccountGuard()],
  ),
  subscription: page(
    '/subscription',
    () =>
      import('../../wallet/payments/banks/subscription/BankSubscriptionPage').then(
        (it) => it.BankSubscriptionPage,
      ),
    [new ZmyAccountGuard(), new ServiceKeyGuard('ZMY.SERVICES.FINANCIAL.SUBSCRIPTION')],
  ),
  w2b_b2W: page(
    '/bank',
    () =>
      import('../../wallet/payments/banks/operation/BankOperationPage').then((it) => it.BankOperationPage),
    [new ZmyAccountGuard(), new ServiceKeyGuard('ZMY.SERVICES.FINANCIAL.W2B_B2W')],
  ),
});
