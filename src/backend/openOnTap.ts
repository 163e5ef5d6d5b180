import { rememberPage } from '../core/navigation/navigation';
import { loadOnTap } from './loadOnTap';

/** For code that lays something over the page: on a slow network the customer may have gone on by the time that it comes. */
export async function openOnTap<T>(
  load: () => Promise<T>,
  open: (code: T) => Promise<unknown>,
): Promise<void> {
  const isStillThere = rememberPage();
  const code = await loadOnTap(load);
  if (isStillThere()) await open(code);
}
