import type { PageProps, PageSpec } from '../../core/navigation/route';
import { openPanel } from '../sheets/openPanel';
import { PageView } from './PageView';

/** Shows a whole page that has no address of its own, over whatever is open. Settles when the customer leaves it. */
export function openPageOver(page: PageSpec, label: string, data?: PageProps['data']): Promise<unknown> {
  const pageProps: PageProps = { params: {}, query: {}, data };
  return openPanel(() => <PageView spec={page} pageProps={pageProps} />, { placement: 'full', label }).result;
}
