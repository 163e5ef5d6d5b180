import { checkInternet } from './checkInternet';

/** For code that failed to come: older browsers never ask for it again until the app starts anew. */
export async function restartIfOnline(): Promise<void> {
  if (await checkInternet()) location.reload();
}
