import { afterEach, expect, it, vi } from 'vitest';
import { followChanges } from './followChanges';

afterEach(() => void vi.useRealTimers());

it.each([
  ['the first answer takes long', [8, 1, 1], 3],
  ['all answers take long', [8, 8, 8], 3],
  ['all answers are quick', [1, 1], 2],
])('what was typed last counts when %s, and it comes to rest', async (_case, seconds, runs) => {
  vi.useFakeTimers();
  let typed = 1;
  let price = 0;
  let run = 0;
  const follow = followChanges(async () => {
    const asked = typed;
    await new Promise((resolve) => setTimeout(resolve, seconds[run++]! * 1000));
    price = asked;
  });
  void follow();
  typed = 150;
  void follow();
  await vi.advanceTimersByTimeAsync(60_000);
  expect([price, run]).toEqual([150, runs]);
});
