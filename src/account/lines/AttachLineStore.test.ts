import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { ApiError } from '../../backend/ApiError';
import { isFixedLine } from '../../backend/isFixedLine';
import { container } from '../../core/Container';
import type { StoreData } from '../../core/StoreData';
import { UserService } from '../../session/UserService';
import { fakeBackend } from '../../testing/fakeBackend';
import { setOperatorValues } from '../../testing/operatorValues';
import { signedInStore } from '../../testing/signedInStore';
import { AttachLineStore } from './AttachLineStore';

vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

let backend: ReturnType<typeof fakeBackend>;
let storeData: StoreData;
let store: AttachLineStore;
beforeEach(async () => {
  vi.useFakeTimers();
  setOperatorValues({ MSISDN_REGEX_MOBILE: '^7[0-9]{7}$', BOX_REGEX: '^[0-9]{7}$' });
  backend = fakeBackend({ '/attach/send-otp': { expiryTime: 75_000 }, '/attach': { message: 'OK' } });
  storeData = await signedInStore({ userData: { puk: '1', info: { numbers: ['71000001'] } } });
  container.bind(ApiClient, () => backend.api).bind(UserService, () => new UserService(storeData));
  store = new AttachLineStore(container);
});
afterEach(() => {
  store.dispose();
  vi.useRealTimers();
});

async function submit(number: string, code = ''): Promise<boolean> {
  store.number.value = number;
  store.code.value = code;
  return store.submit();
}

const asked = () => backend.calls.map(({ path, query, body }) => [path, query ?? body]);

test.each([
  ['', 'ACCOUNTPAGE.ATTACH_FORM_LINE_NULL'],
  ['39-12-34-5', 'ACCOUNTPAGE.ATTACH_FORM_LINE_INCORRECT'],
  ['71-00-00-01', 'ACCOUNTPAGE.ATTACH_EXIST'],
])('asks no code for "%s": %s', async (number, problem) => {
  await submit(number);
  expect([store.problem.value, asked()]).toEqual([problem, []]);
});

test('where the operator says nothing, any number of eight digits may be a line, but none at home', async () => {
  setOperatorValues({});
  await submit('71-23-45-67');
  expect(store.isCodeSent.value).toBe(true);
  expect(['71234567', '3912345', '2673912345', '391234'].map(isFixedLine)).toEqual([
    false,
    true,
    true,
    false,
  ]);
});

test('a code without an end is good until the back end says otherwise', async () => {
  backend.answers['/attach/send-otp'] = { message: 'OK' };
  await submit('71-23-45-67');
  vi.advanceTimersByTime(60_000);
  expect([store.isCodeSent.value, store.problem.value]).toEqual([true, undefined]);
});

test('a code attaches the line that it was sent to, and the phone remembers that', async () => {
  expect(await submit('71-23-45-67')).toBe(false);
  expect(store.isCodeSent.value).toBe(true);
  await store.submit();
  expect(store.problem.value).toBe('ACCOUNTPAGE.ATTACH_FORM_NO_CODE');
  expect(await submit('71-23-45-67', '1 2 3 4')).toBe(true);
  expect(asked()).toEqual([
    ['/attach/send-otp', { msisdn: '71234567' }],
    ['/attach', { msisdn: '71234567', code: '1234' }],
  ]);
  const restarted = new UserService(storeData).currentUser;
  expect(restarted).toMatchObject({ puk: '1', info: { numbers: ['71000001', '71234567'] } });
});

test.each([
  ['as a failure', new ApiError('CODE:X;MESSAGE:Code faux', 400)],
  ['within a success', { status: '400', message: 'Code faux' }],
  ['in words that prove nothing', { message: 'Service indisponible' }, 'CORVANE_ANSWER'],
])(
  'a code that is refused %s is told, and the line stays away',
  async (_case, answer, told = 'Code faux') => {
    await submit('71-23-45-67');
    backend.answers['/attach'] = answer;
    expect(await submit('71-23-45-67', '9999')).toBe(false);
    expect(store.problem.value).toBe(told);
    expect(container.get(UserService).currentUser.info.numbers).toEqual(['71000001']);
  },
);

test('a line whose answer was lost is added all the same', async () => {
  await submit('71-23-45-67');
  backend.answers['/attach'] = () => {
    backend.answers['/customers/attached-numbers'] = ['71000001', '71234567'];
    throw new ApiError('Pas de réponse', 0);
  };
  expect(await submit('71-23-45-67', '1234')).toBe(true);
  expect(container.get(UserService).currentUser.info.numbers).toEqual(['71000001', '71234567']);
});

test.each([
  ['its time is over', () => vi.advanceTimersByTime(75_000)],
  ['the number changes', () => store.changeNumber()],
])('when %s, the code is gone, and the next "continue" asks for another', async (_case, happen) => {
  await submit('71-23-45-67');
  store.code.value = '1 2 3 4';
  happen();
  expect([store.isCodeSent.value, store.code.value]).toEqual([false, '']);
  await store.submit();
  expect(asked().map(([path]) => path)).toEqual(['/attach/send-otp', '/attach/send-otp']);
});
