import { debugLog } from '../../core/debugLog';
import type { PageSpec } from '../../core/navigation/route';

type LoadPage = PageSpec['load'];
type LoadCode = () => Promise<unknown>;

/** Fetches code before the customer needs it. */
export function loadAhead(load: LoadCode): void {
  load().catch((error) => debugLog('Some code is fetched when it is needed', error));
}

/** A page that most people leave for the same next one: the code of that comes while they look around. */
export function leadingTo(next: LoadCode, load: LoadPage, afterMs = 0): PageSpec {
  return {
    async load() {
      const page = await load();
      setTimeout(() => loadAhead(next), afterMs);
      return page;
    },
  };
}
