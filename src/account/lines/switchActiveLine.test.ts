import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { ApiError } from '../../backend/ApiError';
import { UsageCounts } from '../../catalogue/UsageCounts';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { fieldsOf } from '../../core/values/fieldReaders';
import { ZmyAccount } from '../../session/moneyAccount/ZmyAccount';
import { offline, sessionServices } from '../../testing/sessionServices';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { nextLine } from './nextLine';
import { finishSwitch, switchActiveLine } from './switchActiveLine';

vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('../../widgets/dialogs/askToConfirm', () => ({ askToConfirm: async () => true }));
vi.mock('../../widgets/dialogs/showErrorDialog');

let session: ReturnType<typeof sessionServices>;

beforeEach(async () => {
  session = sessionServices();
  container.bind(UsageCounts, (it) => new UsageCounts(it.get(StoreData), it.get(ApiClient)));
  session.answers['/switch-to/71000006'] = { message: 'OK' };
  session.money.isBarred = true;
  await session.storeData.keepForCustomer({ msisdn: '71000001', logged: true });
  void session.navigator.openRoute('/home/');
});

it.each([
  ['says no, however it says so', { status: '400', message: 'Pas votre ligne.' }, 'Pas votre ligne.'],
  ['says nothing', {}, 'ERROR_WHILE_OPERATION'],
])('stays on the line in use, and says so, when the back end %s', async (_case, answer, reason) => {
  session.answers['/switch-to/71000006'] = answer;
  await switchActiveLine('71000006');
  expect(showErrorDialog).toHaveBeenLastCalledWith(reason);
  expect(session.storeData.ownNumber).toBe('71000001');
});

it.each([
  ['Vous utilisez maintenant cette ligne.', '71000006'],
  ['Service indisponible', '71000001'],
])('takes a sentence for a yes, unless the new line is refused then: %s', async (message, inUse) => {
  session.money.isBarred = false;
  session.answers['/switch-to/71000006'] = { message };
  const api = container.get(ApiClient);
  const { postJson } = api;
  api.postJson = async (path, body) => {
    const isRefused = path === '/ping' && fieldsOf(body).msisdn !== inUse;
    return isRefused ? { status: '403' } : postJson(path, body);
  };
  await switchActiveLine('71000006');
  expect(session.storeData.ownNumber).toBe(inUse);
});

it('nobody waits long to learn what a sentence means, and an answer that comes later changes nothing', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  session.money.isBarred = false;
  session.answers['/switch-to/71000006'] = { message: 'Service indisponible' };
  const api = container.get(ApiClient);
  const { postJson } = api;
  let answer = (_answer: unknown) => {};
  const late = new Promise((resolve) => (answer = resolve));
  api.postJson = (path, body) => (path === '/ping' ? late : postJson(path, body));
  void switchActiveLine('71000006');
  await vi.advanceTimersByTimeAsync(25_000);
  expect(showErrorDialog).toHaveBeenLastCalledWith('CORVANE_ANSWER');
  answer({});
  await vi.advanceTimersByTimeAsync(0);
  expect([session.storeData.ownNumber, nextLine.in(session.storeData)]).toEqual(['71000001', '71000006']);
});

it('tells how often services have been used before the line changes: later nobody would take it', async () => {
  session.money.isBarred = false;
  session.answers['/ui/usages'] = { services: {} };
  session.answers['/ui/usages/syncs'] = {};
  await container.get(UsageCounts).saveUsageCounts('A');
  await switchActiveLine('71000006');
  const paths = session.calls.map(({ path }) => path);
  const [told = -1, changed] = ['/ui/usages/syncs', '/switch-to/71000006'].map((path) => paths.indexOf(path));
  expect(told).toBeGreaterThan(-1);
  expect(told).toBeLessThan(changed!);
});

it.each([
  ['whoever asks first stays on the line in use', { isBlocked: true }, 'ERROR.LINE_CLOSED', ['/home/']],
  ['whoever hears of it too late is signed out', offline, 'NOT_AUTHORIZED', ['/welcome']],
])('nobody uses a line whose money account is closed: %s', async (_case, state, word, pages) => {
  container.get(ZmyAccount).checkZmyClient = async () => {
    if (state instanceof Error) throw state;
    return state as never;
  };
  await switchActiveLine('71000006');
  await vi.waitFor(() => expect(showErrorDialog).toHaveBeenLastCalledWith(expect.stringContaining(word)));
  expect(session.pages()).toEqual(pages);
  expect(session.storeData.ownNumber).toBe(pages[0] === '/home/' ? '71000001' : '');
});

it.each([
  ['changed it already', new ApiError('CODE:NOT_YOUR_NUMBER', 403), '71000006', undefined],
  ['changed it, and says so within an answer', { status: '403' }, '71000006', undefined],
  ['not changed it', {}, '71000001', undefined],
  ['not been reached yet', offline, '71000001', '71000006'],
])(
  'an app that was closed while the line changed finds the right one: the back end has %s',
  async (...row) => {
    const [, ping, line, awaited] = row;
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    session.money.isBarred = false;
    session.answers['/ping'] = ping;
    await session.storeData.keepForCustomer(nextLine.as('71000006'));
    const finished = finishSwitch();
    await vi.advanceTimersByTimeAsync(10_000);
    await finished;
    expect([session.storeData.ownNumber, nextLine.in(session.storeData)]).toEqual([line, awaited]);
  },
);
