import type { PageSpec } from '../../core/navigation/route';
import { openPageOver } from '../stack/openPageOver';
import { documentTitle } from './documentTitle';
import type { FileData } from './FileData';

const page: PageSpec = { load: () => import('./FileViewerPage').then((it) => it.FileViewerPage) };

/** Shows a document that the back end writes, such as a receipt or a statement. Settles when it is closed. */
export function showReceiptView(data: FileData | Readonly<Record<string, unknown>>): Promise<unknown> {
  return openPageOver(page, documentTitle(data), data);
}
