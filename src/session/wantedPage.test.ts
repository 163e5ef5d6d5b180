// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { followOutsideLink } from '../widgets/dialogs/followOutsideLink';
import { forgetWantedPages, openAfterSignIn, openWantedPage } from './wantedPage';

vi.mock('../widgets/dialogs/followOutsideLink', () => ({ followOutsideLink: vi.fn() }));

const PAYMENT = '/zmy/qrcode-payment/?to=246810&amount=50';

beforeEach(() => {
  vi.clearAllMocks();
  vi.useFakeTimers();
});
afterEach(() => void vi.useRealTimers());

test.each([
  ['by the one who has followed it', 25, [[PAYMENT]]],
  ['by nobody who signs in hours later', 120, []],
])('the page of a link is seen after the sign-in %s', (_who, minutes, followed) => {
  openAfterSignIn(PAYMENT);
  vi.setSystemTime(Date.now() + minutes * 60_000);
  // A login that was left half way ends first.
  forgetWantedPages();
  openWantedPage();
  openWantedPage();
  expect(vi.mocked(followOutsideLink).mock.calls).toEqual(followed);
});
