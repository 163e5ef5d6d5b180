import { debugLog } from '../../core/debugLog';
import type { PageSpec } from '../../core/navigation/route';

type LoadPage = PageSpec['load'];
type LoadCode = () => Promise<unknown>;

/** Fetches code before the customer needs it. */
export function loadAhead(load: LoadCode): void {
  load().catch((error) => debugLog('Some code is fetched when it is needed', error));
}

/**
 * A page that most people leave for the same next one: the code of that comes while they look around. It waits until
 * nobody has tapped anything for `restMs`, since what a tap asks for needs the network for itself.
 */
export function leadingTo(next: LoadCode, load: LoadPage, restMs = 0): PageSpec {
  return {
    async load() {
      const page = await load();
      atRest(restMs, () => loadAhead(next));
      return page;
    },
  };
}

function atRest(ms: number, act: () => void): void {
  const taps = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const wait = () => {
    clearTimeout(timer);
    timer = setTimeout(() => {
      taps.abort();
      act();
    }, ms);
  };
  addEventListener('click', wait, { capture: true, signal: taps.signal });
  wait();
}
