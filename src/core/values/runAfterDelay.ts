import { pause } from './pause';

/** Never runs within the calling step, not even after 0 milliseconds. */
export async function runAfterDelay<T>(callback: () => T | Promise<T>, milliseconds: number): Promise<T> {
  await pause(milliseconds);
  return callback();
}
