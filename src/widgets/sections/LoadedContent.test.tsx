// @vitest-environment happy-dom
import { render } from 'preact';
import { expect, test, vi } from 'vitest';
import { ApiError } from '../../backend/ApiError';
import { Loaded } from '../../backend/Loaded';
import { networkReturns } from '../../backend/networkReturns';
import { showErrorToast } from '../toasts/showErrorToast';
import { LoadedContent } from './LoadedContent';

const isInSight = vi.fn(() => true);
vi.mock('../stack/useInSight', () => ({ useInSight: () => isInSight() }));
vi.mock('../toasts/showErrorToast', () => ({ showErrorToast: vi.fn() }));

test('says each time that nothing newer came, but never over another page, nor for a try that nobody has made', async () => {
  const fetch = vi.fn(async () => 'old');
  const loaded = new Loaded(fetch, () => 'no answer');
  const toasts = () => vi.mocked(showErrorToast).mock.calls.length;
  await loaded.load();
  render(<LoadedContent loaded={loaded}>{(value) => <p>{value}</p>}</LoadedContent>, document.body);
  const failToLoad = async () => {
    fetch.mockImplementationOnce(
      () => new Promise((_, reject) => setTimeout(() => reject(new ApiError('', 0)), 50)),
    );
    await loaded.load();
    await new Promise((resolve) => setTimeout(resolve, 50));
  };

  await failToLoad();
  await failToLoad();
  expect(toasts()).toBe(2);
  fetch.mockRejectedValueOnce(new ApiError('', 0));
  networkReturns.value++;
  await vi.waitFor(() => expect(fetch).toHaveBeenCalledTimes(4));
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(toasts()).toBe(2);

  isInSight.mockReturnValue(false);
  await failToLoad();
  expect([toasts(), document.body.textContent]).toEqual([2, 'old']);
});
