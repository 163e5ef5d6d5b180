import { publishedPageAt } from '../../catalogue/services/publishedPageAt';
import { closedAt } from '../../catalogue/states/closedAt';
import { ServiceStates } from '../../catalogue/states/ServiceStates';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import type { Guard, Refusal, Visit } from '../../core/navigation/route';
import { accountOfferFor } from '../../money/invitation/accountOffer';
import { leadAway } from './leadAway';

/** Keeps closed what the operator has closed, whatever way leads there: the customer is told so and stays. */
export class ClosedServiceGuard implements Guard {
  async check({ address, refused }: Visit): Promise<'allowed' | Refusal> {
    if (refused) return 'allowed';
    const explain = container.get(ServiceStates).table && (await closedAt(address));
    if (explain) {
      const redirect = container.get(Navigator).currentPage?.address ?? '/home';
      return { redirect, afterwards: explain };
    }
    return 'allowed';
  }
}

/**
 * For a page that is open. The phone may know only what held at the last visit, and not yet whose page a published one is,
 * nor who may pay there: nobody waits for that, and the page closes again if it has to.
 */
export async function lookAgain(address: string): Promise<void> {
  await container.get(ServiceStates).loadNewest();
  const published = publishedPageAt(address);
  if (published !== undefined)
    await (await import('../../screens/services/askWhosePage')).askWhosePage(published);
  const explain = (await closedAt(address)) ?? (published && (await accountOfferFor(published)));
  if (explain) await leadAway(address, explain);
}
