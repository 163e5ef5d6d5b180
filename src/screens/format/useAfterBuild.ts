import { effect, type ReadonlySignal } from '@preact/signals';
import { useEffect, useRef } from 'preact/hooks';
import { afterFrame } from '../../platform/frames';

/** What runs after a build may change the page's state, and so build its own element anew: at this pace that is harmless. */
const PAUSE_MS = 250;

/** Runs after the first build of an element and after each later one, once the customer has seen it. */
export function useAfterBuild(builds: ReadonlySignal<number>, run: () => unknown): void {
  const latest = useRef(run);
  latest.current = run;
  useEffect(() => {
    let lastRun = Number.NEGATIVE_INFINITY;
    let cancel = () => {};
    const start = () => {
      lastRun = performance.now();
      latest.current();
    };
    const stop = effect(() => {
      builds.value;
      cancel();
      const wait = lastRun + PAUSE_MS - performance.now();
      if (wait <= 0) {
        cancel = afterFrame(start);
        return;
      }
      const timer = setTimeout(start, wait);
      cancel = () => clearTimeout(timer);
    });
    return () => {
      stop();
      cancel();
    };
  }, [builds]);
}
