/**
 * Takes care of something that is for one tab at a time. Waits until no other does, or gives nothing where it `mustBeFree`.
 * The answer lets go; the browser does it, too, when this tab is gone.
 */
export function takeLock(name: string, { mustBeFree = false } = {}): Promise<(() => void) | undefined> {
  return new Promise((give) => {
    const hold = (lock: unknown) =>
      lock ? new Promise<void>((letGo) => give(letGo)) : Promise.resolve(give(undefined));
    // A browser without locks, or that refuses them, is taken for one with a single tab.
    void request(name, { ifAvailable: mustBeFree }, hold).then(() => give(() => {}));
  });
}

async function request(
  name: string,
  options: LockOptions,
  hold: (lock: unknown) => Promise<void>,
): Promise<void> {
  try {
    await globalThis.navigator?.locks?.request(name, options, hold);
  } catch {
    // Nothing depends on it but the wait for another tab.
  }
}
