import { connectionKind } from '../platform/connection';
import { restartIfOnline } from '../platform/restartIfOnline';
import { showNetworkBanner } from './networkBanner';

/** Fetches code that is needed from a tap on. The customer learns why nothing happens when it can't be had. */
export async function loadOnTap<T>(load: () => Promise<T>): Promise<T> {
  try {
    return await load().catch(load);
  } catch (error) {
    showNetworkBanner(connectionKind());
    await restartIfOnline();
    throw error;
  }
}
