// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { AppModule } from '../../core/navigation/AppModule';
import { Navigator } from '../../core/navigation/Navigator';
import { isPaymentUnderWay } from '../../core/paymentUnderWay';
import { askOnce } from '../../payment/openQuestions';
import { lateAnswer } from '../../testing/lateAnswer';
import { followLink } from './followLink';
import { listenDeepLinks } from './listenDeepLinks';

vi.mock('./followLink', () => ({ followLink: vi.fn() }));

const SITE = 'https://yondo.example';
const opened = () => vi.mocked(followLink).mock.calls.map(([link]) => link.pathname);

it('opens the last link that came, once the customer looks at the app and nothing is under way', async () => {
  let launch = (_path: string) => {};
  const setConsumer = (consume: (launch: { targetURL: string }) => void) => {
    launch = (path) => consume({ targetURL: SITE + path });
  };
  Object.assign(window, { launchQueue: { setConsumer } });
  vi.spyOn(performance, 'getEntriesByType').mockReturnValue([{ name: `${SITE}/zmy/` } as PerformanceEntry]);
  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  const navigator = new Navigator(new AppModule());
  listenDeepLinks(navigator);

  for (const path of ['/zmy/', '/trx/1', '/trx/2']) launch(path);
  expect(opened()).toEqual([]);
  visibility.mockReturnValue('visible');
  document.dispatchEvent(new Event('visibilitychange'));
  await vi.waitFor(() => expect(opened()).toEqual(['/trx/2']));
  launch('/zmy/');
  await vi.waitFor(() => expect(opened()).toEqual(['/trx/2', '/zmy/']));

  const payment = navigator.openLayer(() => null, { mayGoBack: () => false });
  launch('/trx/3');
  // A tap on the app's icon only brings it to the front.
  launch('/');
  await Promise.resolve();
  expect(opened()).toHaveLength(2);
  payment.close();
  await vi.waitFor(() => expect(opened().slice(2)).toEqual(['/trx/3']));

  // What was left open gives way: over it no payment could begin.
  isPaymentUnderWay.value = true;
  const lastLook = navigator.openLayer(() => null);
  void lastLook.result.then(() => {
    isPaymentUnderWay.value = false;
  });
  launch('/trx/4');
  await vi.waitFor(() => expect(opened().slice(3)).toEqual(['/trx/4']));

  // The notification of what home is asking about just now.
  const answer = lateAnswer<void>();
  const asked = askOnce('/trx/5', () => answer.answer);
  launch('/trx/5');
  answer.send();
  await asked;
  launch('/zmy/');
  await vi.waitFor(() => expect(opened().slice(4)).toEqual(['/zmy/']));

  // Home has asked about it, and got its answer, before the link could open.
  const other = navigator.openLayer(() => null, { mayGoBack: () => false });
  launch('/trx/6');
  await askOnce('/trx/6', async () => {});
  other.close();
  await new Promise((resolve) => setTimeout(resolve, 100));
  launch('/home/');
  await vi.waitFor(() => expect(opened().slice(5)).toEqual(['/home/']));
});
