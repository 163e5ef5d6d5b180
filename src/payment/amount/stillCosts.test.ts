import { expect, it, vi } from 'vitest';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { stillCosts } from './stillCosts';

vi.mock('../../widgets/dialogs/showErrorDialog');
vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

it.each<[string, number | undefined, () => Promise<number | undefined>, boolean]>([
  ['the same', 30, async () => 30, true],
  ['another one', 30, async () => 35, false],
  ['one that nobody knows any longer', 30, async () => undefined, false],
  ['one that doesn’t come in time', 30, () => new Promise<number>(() => {}), true],
  ['one that nobody knew', undefined, async () => 35, true],
])('asked once more, the cost is %s', async (_case, agreed, findCost, isAgreed) => {
  vi.useFakeTimers();
  vi.mocked(showErrorDialog).mockClear();
  const answer = stillCosts(agreed, findCost);
  await vi.advanceTimersByTimeAsync(5000);
  expect(await answer).toBe(isAgreed);
  expect(showErrorDialog).toHaveBeenCalledTimes(isAgreed ? 0 : 1);
  vi.useRealTimers();
});
