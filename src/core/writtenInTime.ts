const PATIENCE_MS = 500;

/** For a note without which an app that is closed at that very moment would let its customer pay twice. */
export const NOTE_PATIENCE_MS = 3000;

/** Waits for what is being written on the phone. Where its storage hangs nobody else does: it lands when it can. */
export function writtenInTime(written: Promise<unknown>, patience = PATIENCE_MS): Promise<void> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(resolve, patience);
    written.then(() => resolve(), reject).finally(() => clearTimeout(timer));
  });
}
