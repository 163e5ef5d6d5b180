import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { goHome } from '../../core/navigation/navigation';
import { isPaymentSent, whenPaymentIsTold } from '../../core/paymentUnderWay';
import { whenTrue } from '../../core/whenTrue';

/**
 * For what is known only after a page has opened, since nobody waits for it: whoever still looks at the page is led back
 * and told why. What has to be finished there is finished first, and whoever has paid learns what has become of it.
 */
export async function leadAway(address: string, explain: () => void): Promise<void> {
  const navigator = container.get(Navigator);
  const { currentPage: page } = navigator;
  if (page?.openedAt !== address) return;
  await whenPaymentIsTold();
  await whenTrue(() => !navigator.isHeld && !isPaymentSent.value);
  const entries = navigator.entries.peek();
  const place = entries.findLastIndex(({ kind }) => kind === 'page');
  if (entries[place]?.id !== page.id) return;
  // With whatever it has laid over itself, such as a question.
  for (const { handle } of entries.slice(place).toReversed()) handle.close();
  if (page.handle.isOpen) await goHome();
  explain();
}
