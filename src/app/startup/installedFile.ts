import { fetchFile } from '../../platform/fetchFile';

/** The text of a file that came with the app; fails when there is none. */
export async function installedFile(path: string): Promise<string> {
  return (await fetchFile(`/${path}`)).text();
}
