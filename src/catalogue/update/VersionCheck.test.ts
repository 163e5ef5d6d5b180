/*
 * Tests when the customer is asked to update: first adviceFor alone, on a table of settings, then
 * VersionCheck with a real Navigator whose stack the tests set by hand. The back end is a fake
 * that answers from the shared settings, so a test fills these before it starts a check. The
 * message sheet is a mock that puts a layer on the stack and leaves its two buttons to tap.
 */
import { beforeEach, expect, it, test, vi } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { container } from '../../core/Container';
import { AppModule } from '../../core/navigation/AppModule';
import { Navigator } from '../../core/navigation/Navigator';
import type { PageOnStack } from '../../core/navigation/PageStack';
import { isPaymentUnderWay } from '../../core/paymentUnderWay';
import { pause } from '../../core/values/pause';
import { AppInfoService } from '../../platform/AppInfoService';
import { TEST_PHONE } from '../../testing/testPhone';
import { showMessageSheet } from '../../widgets/sheets/showMessageSheet';
import { goToStore } from './goToStore';
import { adviceFor, VersionCheck } from './VersionCheck';

vi.mock('./goToStore', () => ({ goToStore: vi.fn() }));
vi.mock('../../widgets/sheets/showMessageSheet', () => ({ showMessageSheet: vi.fn() }));

const settings: Record<string, string> = {};
let navigator: Navigator;
/**
 * Set anew each time the mocked sheet opens, so a test may call it only after a sheet has been
 * shown.
 */
let tap: (answer: boolean) => unknown;

beforeEach(() => {
  vi.clearAllMocks();
  // Emptied in place, because getJson reads this very object at each call.
  for (const key of Object.keys(settings)) delete settings[key];
  navigator = new Navigator(new AppModule());
  showPage('/home/');
  const getJson = async () => Object.entries(settings).map(([key, value]) => ({ key, value }));
  container
    .bind(Navigator, () => navigator)
    .bind(AppInfoService, () => ({ loadAppInfo: async () => TEST_PHONE }) as AppInfoService)
    .bind(ApiClient, () => ({ getJson }) as unknown as ApiClient);
  vi.mocked(showMessageSheet).mockImplementation(async (_message, { isForced, onOk, onCancel }) => {
    // Must happen before anything is awaited: VersionCheck takes the top entry's handle as its
    // prompt right after the call, and would otherwise get that of the page below.
    navigator.openLayer(() => null, { isForced });
    tap = (answer) => (answer ? onOk : onCancel)?.();
    return false;
  });
});

function showPage(address: string): void {
  // Replaces the whole stack, layers included; setting the signal also lets a waiting check look
  // again.
  navigator.entries.value = [{ kind: 'page', id: 0, address } as PageOnStack];
}

// In "3.4.0;*" neither part has a build after a hyphen, so both are dropped and nothing is banned.
// Offers count as on when their setting is missing.
test.each([
  ['every build banned', { BANNED_VERSION: '3.3.0-*; 3.4.0-*' }, 'forced'],
  ['this build banned', { BANNED_VERSION: '3.4.0-112' }, 'forced'],
  ['another build banned', { BANNED_VERSION: '3.4.0-111' }, 'none'],
  ['a bare version in the list', { BANNED_VERSION: '3.4.0;*' }, 'none'],
  ['the same version published', { APP_VERSION_ANDROID: '3.4.0' }, 'none'],
  ['a newer one', { APP_VERSION_ANDROID: '3.5.0' }, 'offered'],
  ['a newer one, offers on', { APP_VERSION_ANDROID: '3.5.0', SHOW_UPDATE_MODAL: 'Enabled' }, 'offered'],
  ['a newer one, offers off', { APP_VERSION_ANDROID: '3.5.0', SHOW_UPDATE_MODAL: 'false' }, 'none'],
])('3.4.0-112 with %s', (_case, given: Record<string, string>, expected) => {
  const advice = adviceFor('3.4.0-112', (key) => given[key] ?? '');
  expect(advice ? (advice.isForced ? 'forced' : 'offered') : 'none').toBe(expected);
});

it('asks once at a time, and not again after a no', async () => {
  settings.APP_VERSION_ANDROID = '9.0.0';
  const check = new VersionCheck();
  await check.checkVersion();
  // This check finds the same advice, but the prompt is still open, so no second sheet appears.
  await check.answerRefusal();
  expect(showMessageSheet).toHaveBeenCalledOnce();
  // Whatever swept the offer away, the customer has not said no.
  navigator.entries.peek()[1]?.handle.close();
  await check.answerRefusal();
  expect(showMessageSheet).toHaveBeenCalledTimes(2);
  tap(false);
  // The no has closed the sheet itself, which leaves just the page; the refusal after it returns
  // before asking the back end.
  expect(navigator.entries.peek()).toHaveLength(1);
  await check.answerRefusal();
  expect(showMessageSheet).toHaveBeenCalledTimes(2);
  expect(goToStore).not.toHaveBeenCalled();
});

// The number is how often the sheet has been shown once the payment is over but the customer is
// still on the cash-out page.
it.each([
  ['an offer', 'then until the customer is at home', { APP_VERSION_ANDROID: '9.0.0' }, 0],
  ['a ban', 'and no longer', { BANNED_VERSION: `${TEST_PHONE.appVersion}-*` }, 1],
])('%s waits while something is paid, %s', async (_kind, _until, given, shownOverForms) => {
  Object.assign(settings, given);
  showPage('/zmy/cashout');
  isPaymentUnderWay.value = true;
  // A second reason to wait, since the top of the stack is then no page. Closing it must not be
  // enough while the payment goes on.
  const pinPad = navigator.openLayer(() => null);
  await new VersionCheck().checkVersion();
  pinPad.close();
  // Gives a waiting prompt the chance to appear; without the pause, the next line could pass too
  // early.
  await pause(0);
  expect(showMessageSheet).not.toHaveBeenCalled();
  isPaymentUnderWay.value = false;
  await pause(0);
  expect(showMessageSheet).toHaveBeenCalledTimes(shownOverForms);
  showPage('/home/');
  await pause(0);
  // The offer appears only now, while the ban was shown before and isn't repeated, as one check
  // asks at most once.
  expect(showMessageSheet).toHaveBeenCalledOnce();
});

it('keeps asking for an update that it needs', async () => {
  settings.BANNED_VERSION = `${TEST_PHONE.appVersion}-*`;
  const check = new VersionCheck();
  await check.answerRefusal();
  tap(true);
  expect(goToStore).toHaveBeenCalledOnce();
  // A forced prompt stays open after its button is tapped, so this refusal finds it there and adds
  // no other.
  await check.answerRefusal();
  expect(showMessageSheet).toHaveBeenCalledOnce();
  expect(navigator.isHeld).toBe(true);
});
