// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test } from 'vitest';
import { container } from '../../core/Container';
import { UserService } from '../../session/UserService';
import { signedInStore } from '../../testing/signedInStore';
import { DepositPage } from './DepositPage';

test('further lines can be chosen as soon as they are known', async () => {
  const storeData = await signedInStore();
  const user = new UserService(storeData);
  container.bind(UserService, () => user);
  const place = document.createElement('div');
  // The page is drawn before the further numbers exist, so the update below has to reach a page
  // that is already on screen.
  await act(() => render(<DepositPage />, place));
  const { info } = user.currentUser;
  // Waiting for act lets the redraw finish before the options are read; toEqual then checks their
  // order too.
  await act(() => user.updateUser({ info: { ...info, numbers: ['71000001', '71000009'] } }));
  const offered = Array.from(place.querySelectorAll('option'), ({ value }) => value);
  expect(offered).toEqual(['71000001', '71000009']);
});
