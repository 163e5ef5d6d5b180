import { debugLog } from '../../core/debugLog';
import type { PageSpec } from '../../core/navigation/route';

type LoadPage = PageSpec['load'];

/** Fetches a page's code before the customer asks for the page. */
export function loadAhead(load: LoadPage): void {
  load().catch((error) => debugLog('A page is fetched when it is opened', error));
}

/** A page that most people leave for the same next one: the code of that comes while they look around. */
export function leadingTo(next: LoadPage, load: LoadPage, afterMs = 0): PageSpec {
  return {
    async load() {
      const page = await load();
      setTimeout(() => loadAhead(next), afterMs);
      return page;
    },
  };
}
