import { expect, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { container } from '../../../core/Container';
import { fakeBackend } from '../../../testing/fakeBackend';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { activateCard } from './activateCard';
import { confirmCard } from './confirmCard';

vi.mock('../../../widgets/dialogs/showErrorDialog');
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('./confirmCard');

test.each([
  ['that a card waits', { message: 'true' }, 1, undefined],
  ['that none does', { message: 'false' }, 0, 'ACTIVATE_CARD.NONE'],
  ['neither', {}, 0, 'NO_RETURN_ERROR'],
  ['nothing', new ApiError('Pas de réponse', 0), 0, 'Pas de réponse'],
])('the back end says %s', async (_case, answer, asked, told) => {
  vi.clearAllMocks();
  const { api } = fakeBackend({ '/userId/shouldConfirmCardAssociation': answer });
  container.bind(ApiClient, () => api);
  await activateCard();
  expect(confirmCard).toHaveBeenCalledTimes(asked);
  expect(vi.mocked(showErrorDialog).mock.calls[0]?.[0]).toBe(told);
});
