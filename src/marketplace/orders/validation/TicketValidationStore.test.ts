/*
 * Runs validate against a fake back end, once for each of three answers, and checks which dialog
 * opens, its first argument and what is left in the number field. The dialogs are mocks, so their
 * recorded calls tell which one was shown.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { Container } from '../../../core/Container';
import { fakeBackend } from '../../../testing/fakeBackend';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { showUnderWayDialog } from '../../../widgets/dialogs/showUnderWayDialog';
import { TicketValidationStore } from './TicketValidationStore';

vi.mock('../../../widgets/dialogs/showErrorDialog');
vi.mock('../../../widgets/dialogs/showSuccessDialog');
vi.mock('../../../widgets/dialogs/showUnderWayDialog');
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

// The mocks outlive a case. Without this, the success dialog of the first case would still count
// in the second.
beforeEach(() => void vi.clearAllMocks());

test.each([
  ['a yes', { responseStatus: 'OK', message: 'Entrez.' }, showSuccessDialog, 'Entrez.', ''],
  ['a no', { responseStatus: 'KO', message: 'Déjà servi.' }, showErrorDialog, 'Déjà servi.', '48 20'],
  ['words only', { message: 'Service indisponible' }, showUnderWayDialog, 'CORVANE_ANSWER', '48 20'],
])('at the door, %s lets nobody in by mistake', async (_case, answer, dialog, text, left) => {
  const { api } = fakeBackend({ '/market/tickets/validate/4820': answer });
  const store = new TicketValidationStore(new Container().bind(ApiClient, () => api));
  // The space is dropped before the call: '48 20' asks for 4820, the path answered above. The
  // field itself keeps the space unless the ticket is accepted.
  store.number.value = '48 20';
  await store.validate();
  const shown = [showSuccessDialog, showErrorDialog, showUnderWayDialog].filter(
    (show) => vi.mocked(show).mock.calls.length,
  );
  expect(shown).toEqual([dialog]);
  expect(vi.mocked(dialog).mock.calls[0]?.[0]).toBe(text);
  expect(store.number.value).toBe(left);
});
