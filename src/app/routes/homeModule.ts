import { SessionGuard } from '../guards/SessionGuard';
import { leadingTo } from './leadingTo';
import { moduleOf, page } from './rows';
import { sendMoneyPage } from './zmyModule';

export const homePage = leadingTo(
  sendMoneyPage,
  () => import('../../home/HomePage').then((it) => it.HomePage),
  5000,
);

export const homeModule = moduleOf({
  home: page('/', homePage),
  deeplink: page('/:deeplink', homePage, [new SessionGuard()]),
});
