import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { keepLine } from './keepLine';

const MINUTE = 60_000;

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('addEventListener', vi.fn());
  vi.stubGlobal('removeEventListener', vi.fn());
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it.each([
  ['turns the phone away', [], 14],
  ['has spoken before each break', ['news'], 300],
])('a line is opened again, ever less often, while the server %s', async (_case, said, most) => {
  let calls = 0;
  class Line {
    onopen = () => {};
    onmessage = (_message: { data: string }) => {};
    onclose = () => {};
    send = () => {
      for (const data of said) this.onmessage({ data });
      this.onclose();
    };
    close = () => {};
    constructor() {
      calls++;
      setTimeout(() => this.onopen());
    }
  }
  vi.stubGlobal('WebSocket', Line);
  const heard = vi.fn();
  const end = keepLine('ws://push', 'it is me', heard);
  await vi.advanceTimersByTimeAsync(10 * MINUTE);
  end();
  expect(calls).toBeLessThanOrEqual(most);
  expect(calls).toBeGreaterThan(most * 0.9);
  expect(heard).toHaveBeenCalledTimes(calls * said.length);
});
