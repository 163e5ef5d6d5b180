import { debugLog } from '../../core/debugLog';
import type { PageSpec } from '../../core/navigation/route';
import { openPageOver } from '../stack/openPageOver';
import { isWebPage } from './isWebPage';
import type { WebPageOptions } from './WebPageView';

export type { WebPageOptions };

/** Shows a web page within the app; settles when the customer leaves it. Nothing but a web page is opened. */
export async function openWebPage(address: string, options: WebPageOptions = {}): Promise<void> {
  if (!isWebPage(address)) return debugLog('Only web pages are opened here');
  const page: PageSpec = {
    load: () => import('./WebPageView').then((it) => it.WebPageView),
    settings: { address, ...options },
  };
  await openPageOver(page, options.title ?? new URL(address).host);
}
