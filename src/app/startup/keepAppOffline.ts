import { debugLog } from '../../core/debugLog';

/** From the second visit on, the app starts without the network. */
export async function keepAppOffline(): Promise<void> {
  try {
    await navigator.serviceWorker?.register('/sw.js');
  } catch (error) {
    debugLog('The app can not be kept on this device', error);
  }
}
