import { openShareSheet } from './openShareSheet';
import { saveFile } from './saveFile';

/** Where there is no share sheet for files, they are saved: from there the customer can send them. */
export async function shareFiles(files: readonly File[]): Promise<'shared' | 'saved'> {
  if (await openShareSheet({ files: [...files] })) return 'shared';
  files.forEach(saveFile);
  return 'saved';
}
