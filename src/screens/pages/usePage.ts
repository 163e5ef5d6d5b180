import { useEffect } from 'preact/hooks';
import { Loaded } from '../../backend/Loaded';
import { container } from '../../core/Container';
import { useStore } from '../../widgets/useStore';
import { tellAuthor } from '../authors/tellAuthor';
import { MiniServiceLibrary } from '../services/MiniServiceLibrary';
import type { MiniServiceRecord } from '../services/MiniServiceRecord';
import { onPublished } from '../services/onPublished';
import { openLibrary } from '../services/openLibrary';

/** What the operator has published under a code, null where there is nothing. What is here already opens at once. */
export function usePage(code: string): Loaded<MiniServiceRecord | null> {
  const page = useStore(() => findPage(code));
  useEffect(() => onPublished(() => page.load()), [page]);
  return page;
}

function findPage(code: string): Loaded<MiniServiceRecord | null> {
  const page = new Loaded(async () => {
    await openLibrary();
    const found = await container.get(MiniServiceLibrary).findMiniService(code);
    if (import.meta.env.DEV && !found) tellAuthor(code, 'no page of this name is published');
    return found;
  });
  const known = container.get(MiniServiceLibrary).recall(code);
  if (known) page.hold(known);
  else void page.load();
  return page;
}
