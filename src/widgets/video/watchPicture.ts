const PATIENCE_SECONDS = 20;

/**
 * Nothing tells of a source that dies while it plays: its picture just stands still. `tell` learns when that has lasted
 * too long, and when the picture moves on after all. Returns what ends the watch.
 */
export function watchPicture(
  video: Pick<HTMLVideoElement, 'paused' | 'currentTime'>,
  tell: (isStuck: boolean) => void,
): () => void {
  let position = 0;
  let seconds = 0;
  const timer = setInterval(() => {
    const moves = video.paused || video.currentTime !== position;
    if (moves && seconds >= PATIENCE_SECONDS) tell(false);
    seconds = moves ? 0 : seconds + 1;
    position = video.currentTime;
    if (seconds === PATIENCE_SECONDS) tell(true);
  }, 1000);
  return () => clearInterval(timer);
}
