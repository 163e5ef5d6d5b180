// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { handleDeeplink } from '../../catalogue/links/handleDeeplink';
import { listenDeepLinks } from './listenDeepLinks';

vi.mock('../../catalogue/links/handleDeeplink', () => ({ handleDeeplink: vi.fn() }));

it('opens the last link that came, once the customer looks at the app', async () => {
  let launch = (_address: string) => {};
  const setConsumer = (consume: (launch: { targetURL: string }) => void) => {
    launch = (targetURL) => consume({ targetURL });
  };
  Object.assign(window, { launchQueue: { setConsumer } });
  const started = 'https://yondo.example/zmy/';
  vi.spyOn(performance, 'getEntriesByType').mockReturnValue([{ name: started } as PerformanceEntry]);
  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  listenDeepLinks();

  for (const address of [started, 'https://yondo.example/trx/1', 'https://yondo.example/trx/2'])
    launch(address);
  expect(handleDeeplink).not.toHaveBeenCalled();
  visibility.mockReturnValue('visible');
  document.dispatchEvent(new Event('visibilitychange'));
  document.dispatchEvent(new Event('visibilitychange'));
  await vi.waitFor(() => expect(handleDeeplink).toHaveBeenCalledTimes(1));
  launch(started);
  await vi.waitFor(() => expect(handleDeeplink).toHaveBeenCalledTimes(2));
  const opened = vi.mocked(handleDeeplink).mock.calls.map(([link]) => link.pathname);
  expect(opened).toEqual(['/trx/2', '/zmy/']);
});
