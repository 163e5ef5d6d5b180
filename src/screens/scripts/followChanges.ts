import { pause } from '../../core/values/pause';

const PATIENCE_MS = 5000;

/**
 * For scripts that follow what the customer types. All changes during a run get one more after it, so that the answer
 * to an older question never comes last. One that hangs holds up the next for a few seconds only. What it may have
 * overwritten when it ends after all is put right by another run, as soon as none is under way.
 */
export function followChanges(run: () => Promise<unknown>): () => Promise<void> {
  let isFollowing = false;
  let isOutdated = false;
  let isOverwritten = false;
  let begun = 0;
  let ended = 0;

  const follow = async () => {
    isOutdated = true;
    if (isFollowing) return;
    isFollowing = true;
    while (isOutdated) {
      isOutdated = false;
      await Promise.race([runOnce(), pause(PATIENCE_MS)]);
    }
    isFollowing = false;
  };

  const runOnce = async () => {
    const number = ++begun;
    await run();
    ended++;
    isOverwritten ||= number < begun;
    if (!isOverwritten || ended < begun) return;
    isOverwritten = false;
    void follow();
  };
  return follow;
}
