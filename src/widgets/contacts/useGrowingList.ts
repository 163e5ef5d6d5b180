import { useEffect, useState } from 'preact/hooks';

const STEP = 24;

interface GrowingList {
  /** How many rows to draw now. */
  count: number;
  /** The `ref` of an element at the list's end. */
  markEnd: (element: HTMLElement | null) => void;
}

/**
 * Draws a long list piece by piece: more rows each time its end comes into view. Another search starts again
 * from the top.
 */
export function useGrowingList(search: string, total: number): GrowingList {
  const [end, markEnd] = useState<HTMLElement | null>(null);
  const [grown, setGrown] = useState({ search, count: STEP });
  const count = grown.search === search ? grown.count : STEP;

  useEffect(() => {
    if (!end || count >= total) return;
    const observer = new IntersectionObserver(([entry]) => {
      if (entry?.isIntersecting) setGrown({ search, count: count + STEP });
    });
    observer.observe(end);
    return () => observer.disconnect();
  }, [end, search, count, total]);

  return { count, markEnd };
}
