// @vitest-environment happy-dom
import { afterEach, expect, it, vi } from 'vitest';
import { BrowserJsonStore } from './BrowserJsonStore';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('waits once for a database that hangs, and goes on with it when it has answered after all', async () => {
  vi.useFakeTimers();
  const requests: EventTarget[] = [];
  const open = () => requests[requests.push(new EventTarget()) - 1];
  vi.stubGlobal('indexedDB', { open });
  const store = new BrowserJsonStore();
  const first = expect(store.read('a')).rejects.toThrow('hangs');
  await vi.advanceTimersByTimeAsync(10_000);
  await first;
  await expect(store.read('a')).rejects.toThrow('hangs');
  expect(requests).toHaveLength(1);

  const late = requests[0] as unknown as { onsuccess(): void };
  late.onsuccess();
  await vi.advanceTimersByTimeAsync(0);
  void store.read('a').catch(() => {});
  expect(requests).toHaveLength(2);
});

it('lets go of the database while its tab sleeps, or is kept for "back": the next start would wait for it', async () => {
  const answered = (result: unknown) => {
    const request = { result, onsuccess: () => {} };
    queueMicrotask(() => request.onsuccess());
    return request;
  };
  const close = vi.fn();
  const abort = vi.fn();
  const objectStore = () => ({ get: () => answered('kept') });
  const transaction = () => ({ objectStore, abort, addEventListener: () => {} });
  const open = vi.fn(() => answered({ transaction, close }));
  vi.stubGlobal('indexedDB', { open });
  const store = new BrowserJsonStore();
  document.dispatchEvent(new Event('freeze'));
  expect(await store.read('a')).toBe('kept');
  document.dispatchEvent(new Event('freeze'));
  await vi.waitFor(() => expect(close).toHaveBeenCalledOnce());
  expect(await store.read('a')).toBe('kept');
  expect(open).toHaveBeenCalledTimes(2);

  const reload = vi.spyOn(location, 'reload').mockReturnValue();
  const leave = () => window.dispatchEvent(Object.assign(new Event('pagehide'), { persisted: true }));
  // Where pages are frozen, a form or a payment goes on as it was.
  vi.stubGlobal('document', { onfreeze: null });
  leave();
  expect(abort).not.toHaveBeenCalled();
  // iPhones don't freeze them.
  vi.stubGlobal('document', {});
  leave();
  expect(abort).toHaveBeenCalled();
  window.dispatchEvent(new Event('pageshow'));
  expect(reload).toHaveBeenCalledOnce();
});
