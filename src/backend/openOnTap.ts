import { rememberTop } from '../core/navigation/navigation';
import { loadOnTap } from './loadOnTap';

/**
 * For code that lays something over the page: on a slow network the customer may have gone on by the time that it comes,
 * or have closed the sheet with the button, or tapped twice. Nothing opens then, and nothing is answered.
 */
export async function openOnTap<T, R>(
  load: () => Promise<T>,
  open: (code: T) => Promise<R>,
): Promise<R | undefined> {
  const isStillThere = rememberTop();
  const code = await loadOnTap(load);
  return isStillThere() ? open(code) : undefined;
}
