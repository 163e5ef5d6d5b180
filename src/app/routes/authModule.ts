import type { Guard } from '../../core/navigation/route';
import { GuestGuard } from '../guards/GuestGuard';
import { SessionGuard } from '../guards/SessionGuard';
import { WelcomePage } from '../welcome/WelcomePage';
import { homePage } from './homeModule';
import { leadingTo } from './leadingTo';
import { moduleOf, page } from './rows';

const loginPage = leadingTo(homePage.load, () =>
  import('../../session/login/LoginPage').then((it) => it.LoginPage),
);

/** Comes with the app itself: a newcomer waits for nothing else. The first picture goes before the next page. */
const welcomePage = leadingTo(loginPage.load, async () => WelcomePage, 1500);

const guest = new GuestGuard();

/** The services' table comes with home: newcomers do without. */
const closedServices: Guard = {
  check: async (visit) =>
    new (await import('../guards/ClosedServiceGuard')).ClosedServiceGuard().check(visit),
};

export const authModule = moduleOf({
  login: page('/login', loginPage, [guest]),
  onboarding: page('/onboarding', () => import('../welcome/OnboardingPage').then((it) => it.OnboardingPage), [
    guest,
  ]),
  'self-som': page(
    '/self-som',
    () => import('../../registration/stepper/SelfRegistrationPage').then((it) => it.SelfRegistrationPage),
    [new SessionGuard(), closedServices],
  ),
  welcome: page('/welcome', welcomePage, [guest]),
  links: page('/zms-links/auth', loginPage, [guest]),
  auth: page('/auth', loginPage, [guest]),
  'confirm-transaction': page('/confirm/trx/:id', homePage, [new SessionGuard()]),
  transaction: page('/trx/:id', homePage, [new SessionGuard()]),
});
