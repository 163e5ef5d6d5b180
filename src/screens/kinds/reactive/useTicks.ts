import { useEffect, useRef } from 'preact/hooks';

/** Runs the work again and again for as long as the element is on the page; never twice at a time. */
export function useTicks(milliseconds: number | undefined, work: () => Promise<unknown>): void {
  const latest = useRef(work);
  latest.current = work;
  useEffect(() => {
    if (!milliseconds) return;
    let isBusy = false;
    const timer = setInterval(async () => {
      if (isBusy) return;
      isBusy = true;
      await latest.current();
      isBusy = false;
    }, milliseconds);
    return () => clearInterval(timer);
  }, [milliseconds]);
}
