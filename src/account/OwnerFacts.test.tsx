// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test } from 'vitest';
import { container } from '../core/Container';
import { ZmyAccount } from '../session/moneyAccount/ZmyAccount';
import { UserService } from '../session/UserService';
import { signedInStore } from '../testing/signedInStore';
import { OwnerFacts } from './OwnerFacts';

test('a record that the sign-in has asked for shows as soon as it is here, whatever the page itself still waits for', async () => {
  const users = new UserService(await signedInStore());
  const account = { loadUserProfile: () => new Promise(() => {}) } as unknown as ZmyAccount;
  container.bind(UserService, () => users).bind(ZmyAccount, () => account);
  const place = document.createElement('div');
  await act(() => render(<OwnerFacts />, place));
  expect(place.textContent).not.toContain('12345678');
  await act(() => users.updateUser({ puk: '12345678' }));
  expect(place.textContent).toContain('12345678');
});
