import { useRef, useState } from 'preact/hooks';

/**
 * Runs an action on tap, and ignores further taps for as long as the promise that it returned is pending. What the
 * customer doesn't wait for, such as a list that is read anew after a payment, must not be part of it.
 */
export function useSingleRun(action: (() => unknown) | undefined): {
  run: () => Promise<void>;
  isRunning: boolean;
} {
  const running = useRef(false);
  const [isRunning, setRunning] = useState(false);

  async function run(): Promise<void> {
    if (running.current) return;
    running.current = true;
    try {
      const result = action?.();
      if (!(result instanceof Promise)) return;
      setRunning(true);
      await result;
    } finally {
      running.current = false;
      setRunning(false);
    }
  }

  return { run, isRunning };
}
