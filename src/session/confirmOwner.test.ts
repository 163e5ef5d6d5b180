/*
 * Covers the case in which the account turns out to be missing only while `confirmOwner` waits for
 * the PIN.
 */
import { expect, it, vi } from 'vitest';
import { goHome } from '../core/navigation/navigation';
import { sessionServices } from '../testing/sessionServices';
import { showErrorDialog } from '../widgets/dialogs/showErrorDialog';
import { confirmOwner } from './confirmOwner';
import { askVerifiedPin } from './pin/askVerifiedPin';

// `rememberPage` reports that the customer is still on the page; otherwise `confirmOwner` would
// return before reaching the dialog.
vi.mock('../core/navigation/navigation', () => ({ goHome: vi.fn(), rememberPage: () => () => true }));
vi.mock('../widgets/dialogs/showErrorDialog');
vi.mock('./pin/askVerifiedPin');

it('whoever turns out to have no account, and so no PIN, while it is asked for is told so, and not sent home', async () => {
  const { money } = sessionServices();
  // The flag changes inside the mock, after the first account check has let the question through.
  vi.mocked(askVerifiedPin).mockImplementation(async () => {
    money.isMissing = true;
    return null;
  });
  expect(await confirmOwner('My account')).toBe(false);
  expect(showErrorDialog).toHaveBeenCalledOnce();
  expect(goHome).not.toHaveBeenCalled();
});
