import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { goHome } from '../../core/navigation/navigation';

/**
 * For what is known only after a page has opened, since nobody waits for it: whoever still looks at the page is led back
 * and told why. A payment that has begun there goes on.
 */
export async function leadAway(address: string, explain: () => void): Promise<void> {
  const navigator = container.get(Navigator);
  const entries = navigator.entries.peek();
  const place = entries.findLastIndex(({ kind }) => kind === 'page');
  const page = entries[place];
  if (page?.address !== address || navigator.isHeld) return;
  // With whatever it has laid over itself, such as a question.
  for (const { handle } of entries.slice(place).toReversed()) handle.close();
  if (page.handle.isOpen) await goHome();
  explain();
}
