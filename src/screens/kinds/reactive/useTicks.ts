import { useEffect, useRef } from 'preact/hooks';
import { useInSight } from '../../../widgets/stack/useInSight';

/**
 * Runs the work again and again for as long as the element is on the page; never twice at a time, and not while the
 * customer is elsewhere, who would pay for the data.
 */
export function useTicks(milliseconds: number | undefined, work: () => Promise<unknown>): void {
  const isInSight = useInSight();
  const latest = useRef({ work, isInSight });
  latest.current = { work, isInSight };
  useEffect(() => {
    if (!milliseconds) return;
    let isBusy = false;
    const timer = setInterval(async () => {
      if (isBusy || !latest.current.isInSight || document.visibilityState === 'hidden') return;
      isBusy = true;
      await latest.current.work();
      isBusy = false;
    }, milliseconds);
    return () => clearInterval(timer);
  }, [milliseconds]);
}
