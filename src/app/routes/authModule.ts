import type { PageSpec } from '../../core/navigation/route';
import { needsSession } from '../guards/needsSession';
import { WelcomePage } from '../welcome/WelcomePage';
import { homePage } from './homeModule';
import { comingSoon, moduleOf, page } from './rows';

const loginPage: PageSpec = {
  load: () => import('../../session/login/LoginPage').then((it) => it.LoginPage),
};

export const authModule = moduleOf({
  login: page('/login', loginPage),
  onboarding: page('/onboarding', () => import('../welcome/OnboardingPage').then((it) => it.OnboardingPage)),
  'self-som': page('/self-som', comingSoon('SELF_IDENTIFICATION')),
  // Comes with the app itself: a newcomer waits for nothing else.
  welcome: page('/welcome', async () => WelcomePage),
  links: page('/zms-links/auth', loginPage),
  auth: page('/auth', loginPage),
  'confirm-transaction': page('/confirm/trx/:id', homePage, [needsSession]),
  transaction: page('/trx/:id', homePage, [needsSession]),
});
