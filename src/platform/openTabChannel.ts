/** Carries word to the app's other tabs. Nothing where a browser that stores nothing refuses that as well. */
export function openTabChannel(name: string): BroadcastChannel | undefined {
  try {
    return new BroadcastChannel(name);
  } catch {
    return undefined;
  }
}
