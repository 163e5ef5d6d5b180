/** Tells when the app comes to the front and when it leaves. Returns what ends the listening. */
export function onForegroundChange(listener: (isActive: boolean) => void): () => void {
  const tell = () => listener(document.visibilityState === 'visible');
  document.addEventListener('visibilitychange', tell);
  return () => document.removeEventListener('visibilitychange', tell);
}

/** Settles once the customer looks at this tab. */
export function whenInForeground(): Promise<void> {
  return new Promise((resolve) => {
    if (globalThis.document?.visibilityState !== 'hidden') return resolve();
    const stop = onForegroundChange((isActive) => {
      if (!isActive) return;
      stop();
      resolve();
    });
  });
}
