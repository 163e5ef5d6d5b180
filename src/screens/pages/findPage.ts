import { Loaded } from '../../backend/Loaded';
import { container } from '../../core/Container';
import { MiniServiceLibrary } from '../services/MiniServiceLibrary';
import type { MiniServiceRecord } from '../services/MiniServiceRecord';
import { openLibrary } from '../services/openLibrary';

/** What the operator has published under a code, null where there is nothing. Whoever has it already gives it. */
export function findPage(code: string, given?: MiniServiceRecord): Loaded<MiniServiceRecord | null> {
  const page = new Loaded(async () => {
    await openLibrary();
    return container.get(MiniServiceLibrary).findMiniService(code);
  });
  if (given) page.hold(given);
  else void page.load();
  return page;
}
