/** Never runs within the calling step, not even after 0 milliseconds. */
export async function runAfterDelay<T>(callback: () => T | Promise<T>, milliseconds: number): Promise<T> {
  await new Promise((resolve) => setTimeout(resolve, milliseconds));
  return callback();
}
