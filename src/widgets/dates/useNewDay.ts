import { useEffect, useRef } from 'preact/hooks';
import { serverNow } from '../../core/serverTime';
import { onForegroundChange } from '../../platform/foreground';
import { formatIsoDate } from './dateTexts';

/** Renews what a page shows when the customer comes back to the app on another day: home may stay open for weeks. */
export function useNewDay(renew: () => unknown): void {
  const newest = useRef(renew);
  newest.current = renew;
  useEffect(() => {
    let day = today();
    return onForegroundChange((isActive) => {
      if (!isActive || day === today()) return;
      day = today();
      newest.current();
    });
  }, []);
}

function today(): string {
  return formatIsoDate(new Date(serverNow()));
}
