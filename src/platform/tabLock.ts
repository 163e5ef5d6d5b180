/** Tells the app's other tabs that this one takes care of something; the browser tells it also when a tab is gone. */
export function holdLock(name: string): () => void {
  let letGo = () => {};
  const isOver = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  void request(name, () => isOver);
  return letGo;
}

/** Settles once no tab holds it. */
export async function lockIsFree(name: string): Promise<void> {
  await request(name, async () => {});
}

/** A browser without locks, or that refuses them, is taken for one with a single tab. */
async function request(name: string, work: () => Promise<void>): Promise<void> {
  try {
    await globalThis.navigator?.locks?.request(name, work);
  } catch {
    // Nothing depends on it but the wait for another tab.
  }
}
