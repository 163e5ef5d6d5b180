/**
 * Gives what runs each work handed to it once all earlier ones have ended, however they did. A work that takes long may
 * let the next one go before its own end.
 */
export function oneAfterAnother(): <T>(work: (letNextGo: () => void) => Promise<T>) => Promise<T> {
  let last: Promise<unknown> = Promise.resolve();
  return (work) => {
    let letNextGo = () => {};
    const isNextFree = new Promise<void>((resolve) => {
      letNextGo = resolve;
    });
    const turn = last.then(() => work(letNextGo));
    last = Promise.race([turn.catch(() => {}), isNextFree]);
    return turn;
  };
}
