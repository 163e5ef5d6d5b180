import { afterEach, expect, test, vi } from 'vitest';
import type { ApiClient } from './ApiClient';
import { sendOnce } from './sendOnce';

afterEach(() => void vi.unstubAllGlobals());

const call = { path: '/pay', body: {} };

test('a reload is asked about for as long as money is on its way', async () => {
  const page = new EventTarget();
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page));
  vi.stubGlobal('removeEventListener', page.removeEventListener.bind(page));
  const mayReload = () => page.dispatchEvent(new Event('beforeunload', { cancelable: true }));
  let wasFree: boolean | undefined;
  const postOnce = async () => {
    wasFree = mayReload();
  };
  await sendOnce({ postOnce } as unknown as ApiClient, () => call);
  expect([wasFree, mayReload()]).toEqual([false, true]);
});

test('a phone without any connection, and a fault of our own, have sent nothing', async () => {
  const postOnce = vi.fn((makeCall) => makeCall());
  const send = (makeCall: () => typeof call) => sendOnce({ postOnce } as unknown as ApiClient, makeCall);
  const refused = { outcome: 'refused', error: { message: 'ERROR_WHILE_OPERATION', isOpen: false } };
  const fail = () => {
    throw new TypeError('No such wallet');
  };
  expect(await send(fail)).toMatchObject(refused);

  vi.stubGlobal('navigator', { onLine: false });
  expect(await send(() => call)).toMatchObject(refused);
  expect(postOnce).toHaveBeenCalledOnce();
});
