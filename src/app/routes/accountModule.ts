import type { PageSpec } from '../../core/navigation/route';
import { ZmyAccountGuard } from '../guards/ZmyAccountGuard';
import { favoritesPage } from './helpModules';
import { moduleOf, mount, page } from './rows';

export const unblockingPage: PageSpec['load'] = () =>
  import('../../account/unblocking/UnblockingAccountPage').then((it) => it.UnblockingAccountPage);

const changePinPage: PageSpec['load'] = () =>
  import('../../account/pin/ManagePinPage').then((it) => it.ManagePinPage);

const forgottenPinPage: PageSpec['load'] = () =>
  import('../../account/forgotten/ForgetPinPage').then((it) => it.ForgetPinPage);

const resetPinPage: PageSpec['load'] = () =>
  import('../../account/pin/ResetPinPage').then((it) => it.ResetPinPage);

/** The PIN is that of the money account. Not for all pages there: accounts are opened at one of them. */
const onlyWithAccount = [new ZmyAccountGuard()];

const zmyAccountModule = moduleOf({
  '': page('/', () => import('../../account/ManageZmyAccountPage').then((it) => it.ManageZmyAccountPage)),
  UNLOCK_ACCOUNT: page('/unlock-account', unblockingPage, onlyWithAccount),
  CHANGE_PIN: page('/change-pin', changePinPage, onlyWithAccount),
  FORGET_PIN: page('/forgot-pin', forgottenPinPage, onlyWithAccount),
  RESET_PIN: page('/reset-pin', resetPinPage, onlyWithAccount),
});

export const accountModule = moduleOf({
  '': page('/', () => import('../../account/AccountPage').then((it) => it.AccountPage)),
  ZMY: mount('/zmy', zmyAccountModule),
});

const settingsPage: PageSpec['load'] = () =>
  import('../../account/settings/SettingsPage').then((it) => it.SettingsPage);

export const settingsModule = moduleOf({
  '': page('/', settingsPage),
  favorites: page('/favorites', favoritesPage),
  favoritesOfKind: page('/favorites/:key', favoritesPage),
});
