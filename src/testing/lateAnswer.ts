/** An answer that comes when the test sends it. */
export function lateAnswer<T>(): { answer: Promise<T>; send: (value: T) => void } {
  let send: (value: T) => void = () => {};
  const answer = new Promise<T>((resolve) => {
    send = resolve;
  });
  return { answer, send };
}
