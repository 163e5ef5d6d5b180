import { warnWithoutNetwork } from '../../backend/networkBanner';
import { container } from '../../core/Container';
import { isSignedIn } from '../../core/customer';
import { FROM_LINK } from '../../core/navigation/address';
import { Navigator } from '../../core/navigation/Navigator';
import type { Guard, Refusal, Visit } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';
import { isStartedByLink } from '../../platform/incomingLinks';
import { openAfterSignIn } from '../../session/wantedPage';

/**
 * Lets only signed-in customers in; everybody else is left with nothing but the welcome page. Who has come by a link
 * sees its page after signing in.
 */
export class SessionGuard implements Guard {
  async check({ address, query }: Visit): Promise<'allowed' | Refusal> {
    const data = await container.get(StoreData).loadStoreData();
    if (isSignedIn.in({ data })) {
      void warnWithoutNetwork();
      return 'allowed';
    }
    const isStart = container.get(Navigator).entries.peek().length === 0;
    const isLink = FROM_LINK in query || (isStart && isStartedByLink());
    if (isLink && !address.startsWith('/home')) openAfterSignIn(address);
    return { redirect: '/welcome', alone: true };
  }
}
