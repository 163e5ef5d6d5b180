import { expect, it, vi } from 'vitest';
import { BrowserJsonStore } from './BrowserJsonStore';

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
  vi.useRealTimers();
  vi.unstubAllGlobals();
});
