import type { TellWhy } from '../../catalogue/states/TellWhy';
import { attempt } from '../../core/attempt';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { goHome } from '../../core/navigation/navigation';
import type { PageOnStack } from '../../core/navigation/PageStack';
import { isPaymentSent, whenPaymentIsTold } from '../../core/paymentUnderWay';
import { whenTrue } from '../../core/whenTrue';

/** The page that is being left: there may be more reasons than one, and the customer reads the first. */
let leaving: PageOnStack['handle'] | undefined;

/**
 * For what is known only after a page has opened, since nobody waits for it: whoever still looks at the page is led back
 * and told why.
 */
export async function leadAway(address: string, explain: TellWhy): Promise<void> {
  const { currentPage: page } = container.get(Navigator);
  if (page?.openedAt !== address || page.handle === leaving) return;
  leaving = page.handle;
  try {
    if (await closePage(page)) void attempt(explain);
  } finally {
    leaving = undefined;
  }
}

/**
 * What has to be finished there is finished first, and whoever has paid learns what has become of it. By then the customer
 * may have gone on: false.
 */
async function closePage({ id, handle }: PageOnStack): Promise<boolean> {
  const navigator = container.get(Navigator);
  await whenPaymentIsTold();
  await whenTrue(() => !navigator.isHeld && !isPaymentSent.value);
  if (navigator.currentPage?.id !== id) return false;
  // With whatever it has laid over itself, such as a question.
  const entries = navigator.entries.peek();
  const place = entries.findIndex((entry) => entry.id === id);
  for (const entry of entries.slice(place).reverse()) entry.handle.close();
  if (handle.isOpen) await goHome();
  return true;
}
