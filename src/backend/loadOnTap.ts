import { checkInternet } from '../platform/checkInternet';
import { connectionKind } from '../platform/connection';
import { showNetworkBanner } from './networkBanner';

/** Fetches code that is needed from a tap on. The customer learns why nothing happens when it can't be had. */
export async function loadOnTap<T>(load: () => Promise<T>): Promise<T> {
  try {
    return await load().catch(load);
  } catch (error) {
    // A browser asks for it once a run; and after a release the host no longer has it.
    showNetworkBanner((await checkInternet()) ? 'restart' : connectionKind());
    throw error;
  }
}
