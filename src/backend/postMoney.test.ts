import { afterEach, expect, test, vi } from 'vitest';
import type { ApiClient } from './ApiClient';
import { ApiError } from './ApiError';
import { postMoney } from './postMoney';

afterEach(() => void vi.unstubAllGlobals());

test.each<[string, unknown, string]>([
  ['an answer', { txnid: 'A1' }, 'sent'],
  ['an empty yes', null, 'sent'],
  ['a page that is no answer', '<h1>Wi-Fi</h1>', 'unknown'],
  ['a no', new ApiError('CODE:X', 400, 'X'), 'refused'],
  ['no answer', new ApiError('', 0), 'unknown'],
  ['a gateway without the back end', new ApiError('', 504, undefined, true), 'unknown'],
  ['a fault of our own', new TypeError('x'), 'unknown'],
])('after %s the money is told as it is', async (_case, answer, outcome) => {
  const postJson = async () => {
    if (answer instanceof Error) throw answer;
    return answer;
  };
  expect((await postMoney({ postJson } as unknown as ApiClient, '/pay', {})).outcome).toBe(outcome);
});

test('a reload is asked about for as long as money is on its way', async () => {
  const page = new EventTarget();
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page));
  vi.stubGlobal('removeEventListener', page.removeEventListener.bind(page));
  const mayReload = () => page.dispatchEvent(new Event('beforeunload', { cancelable: true }));
  let wasFree: boolean | undefined;
  const postJson = async () => {
    wasFree = mayReload();
  };
  await postMoney({ postJson } as unknown as ApiClient, '/pay', {});
  expect([wasFree, mayReload()]).toEqual([false, true]);
});

test('a phone without any connection has sent nothing', async () => {
  vi.stubGlobal('navigator', { onLine: false });
  const postJson = vi.fn();
  expect(await postMoney({ postJson } as unknown as ApiClient, '/pay', {})).toMatchObject({
    outcome: 'refused',
  });
  expect(postJson).not.toHaveBeenCalled();
});
