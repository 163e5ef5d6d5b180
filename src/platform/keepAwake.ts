import { onForegroundChange } from './foreground';

/** Keeps the screen on until the returned function is called. A phone that can't is no reason to stop anything. */
export function keepAwake(): () => void {
  let lock: Promise<WakeLockSentinel | undefined> | undefined;
  const hold = (isInFront: boolean) => {
    // The browser lets go by itself when the app leaves the front.
    if (isInFront) lock = navigator.wakeLock?.request('screen').catch(() => undefined);
  };
  const stopListening = onForegroundChange(hold);
  hold(document.visibilityState === 'visible');
  return () => {
    stopListening();
    void lock?.then((held) => held?.release());
  };
}
