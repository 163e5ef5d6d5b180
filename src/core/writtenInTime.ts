const PATIENCE_MS = 500;

/** Waits for what is being written on the phone. Where its storage hangs nobody else does: it lands when it can. */
export function writtenInTime(written: Promise<unknown>): Promise<void> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(resolve, PATIENCE_MS);
    written.then(() => resolve(), reject).finally(() => clearTimeout(timer));
  });
}
