import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { Navigator } from '../../core/navigation/Navigator';
import type { PageSpec } from '../../core/navigation/route';
import { PageView } from '../stack/PageView';
import { isWebPage } from './isWebPage';
import type { WebPageOptions } from './WebPageView';

export type { WebPageOptions };

/** Shows a web page within the app; settles when the customer leaves it. Nothing but a web page is opened. */
export async function openWebPage(address: string, options: WebPageOptions = {}): Promise<void> {
  if (!isWebPage(address)) return debugLog('Only web pages are opened here');
  const spec: PageSpec = {
    load: () => import('./WebPageView').then((it) => it.WebPageView),
    settings: { address, ...options },
  };
  await container
    .get(Navigator)
    .openLayer(() => <PageView spec={spec} pageProps={{ params: {}, query: {} }} />).result;
}
