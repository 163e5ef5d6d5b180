import type { RefObject } from 'preact';
import { useLayoutEffect } from 'preact/hooks';

/** Marks a box whose text is longer than it has room for. */
export function useFading(box: RefObject<HTMLElement | null>, isWanted: boolean, text: string): void {
  useLayoutEffect(() => {
    const element = box.current;
    if (!element || !isWanted) return;
    const observer = new ResizeObserver(() => {
      const { scrollWidth, clientWidth, scrollHeight, clientHeight } = element;
      element.dataset.fades = String(scrollWidth > clientWidth + 1 || scrollHeight > clientHeight + 1);
    });
    observer.observe(element);
    return () => observer.disconnect();
  }, [isWanted, text]);
}
