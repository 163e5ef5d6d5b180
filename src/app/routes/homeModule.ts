import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import type { PageSpec } from '../../core/navigation/route';
import { loadBackendEvents } from '../events/backendEvents';
import { SessionGuard } from '../guards/SessionGuard';
import { leadingTo } from './leadingTo';
import { moduleOf, page } from './rows';

export const sendMoneyPage: PageSpec['load'] = () =>
  import('../../wallet/transfers/SendMoneyPage').then((it) => it.SendMoneyPage);

/** What most people open next, and what the back end may ask for at any moment. */
const afterHome = () =>
  Promise.all([
    sendMoneyPage(),
    loadBackendEvents(),
    import('../../wallet/withdrawals/promptPendingWithdrawal'),
  ]);

/** Home leads everywhere, and offers only what has a page. */
async function loadHome(): ReturnType<PageSpec['load']> {
  const [{ HomePage }] = await Promise.all([
    import('../../home/HomePage'),
    container.get(Navigator).loadAllPages(),
  ]);
  return HomePage;
}

export const homePage = leadingTo(afterHome, loadHome, 5000);

export const homeModule = moduleOf({
  home: page('/', homePage),
  deeplink: page('/:deeplink', homePage, [new SessionGuard()]),
});
