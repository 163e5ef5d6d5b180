import { expect, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { container } from '../../../core/Container';
import { UserService } from '../../../session/UserService';
import { fakeBackend } from '../../../testing/fakeBackend';
import { signedInStore } from '../../../testing/signedInStore';
import { showMessageSheet } from '../../../widgets/sheets/showMessageSheet';
import { findCardQuestion } from './findCardQuestion';

vi.mock('../../../widgets/sheets/showMessageSheet');
vi.mock('../../../core/navigation/navigation');

test('a no to a payment card holds until none waits any more; a question that was only left comes again', async () => {
  await signedInStore();
  const { api, answers } = fakeBackend({ '/userId/shouldConfirmCardAssociation': { message: 'true' } });
  container
    .bind(ApiClient, () => api)
    .bind(UserService, () => ({ currentUser: { info: {} } }) as UserService);
  const isAsked = async () => (await findCardQuestion()) !== undefined;
  vi.mocked(showMessageSheet).mockResolvedValueOnce(false);
  await (await findCardQuestion())?.();
  expect(await isAsked()).toBe(true);

  vi.mocked(showMessageSheet).mockImplementationOnce(async (_question, { onCancel }) => {
    await onCancel?.();
    return false;
  });
  await (await findCardQuestion())?.();
  expect(await isAsked()).toBe(false);
  for (const message of ['false', 'true']) {
    answers['/userId/shouldConfirmCardAssociation'] = { message };
    expect(await isAsked()).toBe(message === 'true');
  }
});
