/** Browsers draw nothing while nobody looks at the app: time goes on all the same. */
const LATEST_MS = 200;

/** Runs just before the screen is drawn the next time. Returns what cancels it. */
export function beforeFrame(run: () => void): () => void {
  const start = () => {
    cancel();
    run();
  };
  const frame = requestAnimationFrame(start);
  const timer = setTimeout(start, LATEST_MS);
  const cancel = () => {
    cancelAnimationFrame(frame);
    clearTimeout(timer);
  };
  return cancel;
}

/** Runs once the screen has been drawn with what has changed. Returns what cancels it. */
export function afterFrame(run: () => void): () => void {
  let cancel = beforeFrame(() => {
    const timer = setTimeout(run);
    cancel = () => clearTimeout(timer);
  });
  return () => cancel();
}
