import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { Container } from '../../../core/Container';
import { fakeBackend } from '../../../testing/fakeBackend';
import { setOperatorValues } from '../../../testing/operatorValues';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { askForNumber } from '../askForNumber';
import { TicketsStore } from './TicketsStore';

vi.mock('../askForNumber');
vi.mock('../../../widgets/dialogs/showErrorDialog');
vi.mock('../../../widgets/dialogs/showSuccessDialog');
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const TICKETS = '/market/tickets/byClient';
const HAND_ON = '/market/tickets/attribute/71000002/A%2F1';
const offline = new ApiError('Pas de réponse', 0);
const rows = [
  { id: 1, name: 'Jazz', code: 'A/1' },
  { id: 2, name: 'Jazz', code: 'A2' },
];

let backend: ReturnType<typeof fakeBackend>;
let store: TicketsStore;
let stopFollowing: () => void;

beforeEach(async () => {
  vi.clearAllMocks();
  vi.useFakeTimers();
  setOperatorValues({ ENABLE_MARKETPLACE_TICKET_VALIDATION: 'true' });
  backend = fakeBackend({ [TICKETS]: rows, [HAND_ON]: null });
  store = new TicketsStore(new Container().bind(ApiClient, () => backend.api));
  stopFollowing = store.follow();
  vi.mocked(askForNumber).mockResolvedValue('71000002');
  await store.tickets.load();
});

afterEach(() => {
  stopFollowing();
  vi.useRealTimers();
});

const loads = () => backend.calls.filter(({ path }) => path === TICKETS).length;

it.each([
  ['an answer without a no', null, undefined],
  ['an answer, and a list that can’t be read', null, offline],
  ['a lost answer, when the list has it no more', offline, undefined],
  ['a sentence, when the list has it no more', { message: 'Billet attribué' }, undefined],
])('a ticket is handed on after %s', async (_, answer, list) => {
  backend.answers[HAND_ON] = answer;
  backend.answers[TICKETS] = list ?? rows.slice(1);
  await store.assignTicket(store.tickets.value![0]!);
  expect(showSuccessDialog).toHaveBeenCalledOnce();
  expect(showErrorDialog).not.toHaveBeenCalled();
});

it.each<[string, unknown, string, unknown[]?]>([
  ['a no', { responseStatus: 'KO', message: 'Ce billet a servi.' }, 'Ce billet a servi.'],
  ['a no, though the ticket is gone', { responseStatus: 'KO', message: 'Trop tard.' }, 'Trop tard.', []],
  ['no answer', offline, 'MARKETPLACE.CHANGE_UNKNOWN'],
  [
    'a sentence that may mean anything',
    { message: 'Service indisponible' },
    'CORVANE_ANSWER\nMARKETPLACE.CHANGE_TRACE',
  ],
])('the customer is told of %s, and sees the tickets as they are', async (_, answer, text, list = rows) => {
  backend.answers[HAND_ON] = answer;
  backend.answers[TICKETS] = list;
  const before = loads();
  await store.assignTicket(store.tickets.value![0]!);
  expect(showErrorDialog).toHaveBeenCalledWith(text);
  expect(loads()).toBe(before + 1);
});

it('follows an open ticket until it is closed; opened again, it is read once', async () => {
  const [first] = store.tickets.value!;
  await store.select(first!);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(loads()).toBe(4);
  store.close();
  await store.select(first!);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(loads()).toBe(5);
});

it('shows how far the open ticket has come, and keeps it in sight once it is used up', async () => {
  const [first, second] = store.tickets.value!;
  backend.answers[TICKETS] = [{ ...rows[0], validationState: '1' }];
  await store.select(first!);
  expect(store.tickets.value).toEqual([{ ...first, validationState: '1' }, second]);
  backend.answers[TICKETS] = [];
  await vi.advanceTimersByTimeAsync(5000);
  expect(store.tickets.value).toHaveLength(2);
});
