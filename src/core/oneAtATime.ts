import { attempt } from './attempt';

/** Whoever asks while the task runs waits for that run, and starts no other. Never fails. */
export function oneAtATime<Given extends unknown[]>(
  task: (...given: Given) => Promise<void>,
): (...given: Given) => Promise<void> {
  let running: Promise<void> | undefined;
  return (...given) => {
    running ??= attempt(() => task(...given)).finally(() => {
      running = undefined;
    });
    return running;
  };
}
