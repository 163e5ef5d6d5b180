import { loadBackendEvents } from '../events/backendEvents';
import { SessionGuard } from '../guards/SessionGuard';
import { leadingTo } from './leadingTo';
import { moduleOf, page } from './rows';
import { sendMoneyPage } from './zmyModule';

/** What most people open next, and what the back end may ask for at any moment. */
const afterHome = () =>
  Promise.all([
    sendMoneyPage(),
    loadBackendEvents(),
    import('../../wallet/withdrawals/promptPendingWithdrawal'),
  ]);

export const homePage = leadingTo(
  afterHome,
  () => import('../../home/HomePage').then((it) => it.HomePage),
  5000,
);

export const homeModule = moduleOf({
  home: page('/', homePage),
  deeplink: page('/:deeplink', homePage, [new SessionGuard()]),
});
