import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { moduleOf, page } from './rows';

/** Where it is mounted, each visit is counted already. */
export const financialServicesModule = moduleOf({
  '': page('/', () =>
    import('../../wallet/payments/banks/FinancialServicesPage').then((it) => it.FinancialServicesPage),
  ),
  subscription: page(
    '/subscription',
    () =>
      import('../../wallet/payments/banks/subscription/BankSubscriptionPage').then(
        (it) => it.BankSubscriptionPage,
      ),
    [new ServiceKeyGuard('ZMY.SERVICES.FINANCIAL.SUBSCRIPTION')],
  ),
  w2b_b2W: page(
    '/bank',
    () =>
      import('../../wallet/payments/banks/operation/BankOperationPage').then((it) => it.BankOperationPage),
    [new ServiceKeyGuard('ZMY.SERVICES.FINANCIAL.W2B_B2W')],
  ),
});
