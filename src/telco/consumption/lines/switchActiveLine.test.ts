import { beforeEach, expect, it, vi } from 'vitest';
import { container } from '../../../core/Container';
import { ZmyAccount } from '../../../session/moneyAccount/ZmyAccount';
import { offline, sessionServices } from '../../../testing/sessionServices';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { switchActiveLine } from './switchActiveLine';

vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('../../../widgets/dialogs/askToConfirm', () => ({ askToConfirm: async () => true }));
vi.mock('../../../widgets/dialogs/showErrorDialog');

let session: ReturnType<typeof sessionServices>;

beforeEach(async () => {
  session = sessionServices();
  session.answers['/switch-to/71000006'] = { message: 'OK' };
  session.money.isBarred = true;
  await session.storeData.keepForCustomer({ msisdn: '71000001', logged: true });
  void session.navigator.openRoute('/home/');
});

it('stays on the line in use when the back end says no, however it says so', async () => {
  session.answers['/switch-to/71000006'] = { status: '400', message: 'Ce n’est pas votre ligne.' };
  await switchActiveLine('71000006');
  expect(showErrorDialog).toHaveBeenLastCalledWith('Ce n’est pas votre ligne.');
  expect(session.storeData.ownNumber).toBe('71000001');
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
