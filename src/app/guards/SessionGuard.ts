import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import type { Guard, Refusal, Visit } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';
import { openAfterSignIn } from '../../session/wantedPage';

/**
 * Lets only signed-in customers in; everybody else is left with nothing but the welcome page. Who has come by a link
 * sees its page after signing in.
 */
export class SessionGuard implements Guard {
  async check({ address }: Visit): Promise<'allowed' | Refusal> {
    const { logged } = await container.get(StoreData).loadStoreData();
    if (logged === true) return 'allowed';
    const isLink = container.get(Navigator).entries.peek().length === 0;
    if (isLink && !address.startsWith('/home')) openAfterSignIn(address);
    return { redirect: '/welcome', alone: true };
  }
}
