import { ServiceCatalogue, type ServiceKey } from '../../catalogue/ServiceCatalogue';
import { publishedPageAt } from '../../catalogue/services/publishedPageAt';
import { closedAt } from '../../catalogue/states/closedAt';
import { ServiceStates } from '../../catalogue/states/ServiceStates';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import type { Guard, Refusal, Visit } from '../../core/navigation/route';
import { inTime } from '../../core/values/inTime';
import { leadAway } from './leadAway';

/** Keeps closed what the operator has closed, whatever way leads there: the customer is told so and stays. */
export class ClosedServiceGuard implements Guard {
  async check({ address, refused }: Visit): Promise<'allowed' | Refusal> {
    if (refused) return 'allowed';
    const closed = await closedNow(address);
    if (closed) {
      const redirect = container.get(Navigator).currentPage?.address ?? '/home';
      return { redirect, afterwards: () => explain(closed) };
    }
    return 'allowed';
  }
}

/** What was closed at the last visit may be open by now: nobody is turned away by an old table alone. */
async function closedNow(address: string): Promise<ServiceKey | undefined> {
  const states = container.get(ServiceStates);
  if (!states.table || !(await closedAt(address))) return undefined;
  await inTime(states.loadNewest());
  return closedAt(address);
}

/**
 * For a page that is open. The phone may know only what held at the last visit, and not yet whose page a published one is:
 * nobody waits for either, and the page closes again if it has to.
 */
export async function lookAgain(address: string): Promise<void> {
  await container.get(ServiceStates).loadNewest();
  const published = publishedPageAt(address);
  if (published !== undefined)
    await (await import('../../screens/services/askWhosePage')).askWhosePage(published);
  const closed = await closedAt(address);
  if (closed) await leadAway(address, () => explain(closed));
}

function explain(closed: ServiceKey): void {
  void container.get(ServiceCatalogue).checkServiceState(closed);
}
