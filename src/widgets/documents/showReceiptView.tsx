import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import type { PageSpec } from '../../core/navigation/route';
import { PageView } from '../stack/PageView';
import type { FileData } from './FileData';

const page: PageSpec = { load: () => import('./FileViewerPage').then((it) => it.FileViewerPage) };

/** Shows a document that the back end writes, such as a receipt or a statement. Settles when it is closed. */
export function showReceiptView(data: FileData | Readonly<Record<string, unknown>>): Promise<unknown> {
  const pageProps = { params: {}, query: {}, data };
  return container.get(Navigator).openLayer(() => <PageView spec={page} pageProps={pageProps} />).result;
}
