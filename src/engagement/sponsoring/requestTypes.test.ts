/*
 * Makes sure that a setting which never arrives does not hold up the kinds of invitation for good.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { fetchRequestTypes } from './requestTypes';

vi.mock('../../backend/fetchRemoteConfig');

afterEach(() => void vi.useRealTimers());

it('newcomers can be invited although nobody tells which other kinds of invitation there are', async () => {
  vi.useFakeTimers();
  // A promise that never settles: only the time limit in `fetchRequestTypes` can end the wait, and
  // it has to within these 5 seconds.
  vi.mocked(fetchRemoteConfig).mockReturnValue(new Promise(() => {}));
  const onAnswer = vi.fn();
  void fetchRequestTypes().then(onAnswer);
  await vi.advanceTimersByTimeAsync(5000);
  expect(onAnswer).toHaveBeenCalledExactlyOnceWith([]);
});
