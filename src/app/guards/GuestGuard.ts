import { container } from '../../core/Container';
import { isSignedIn } from '../../core/customer';
import type { Guard, Refusal, Visit } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';
import { keepUnusedLink } from '../../session/unusedLink';

/** Takes signed-in customers home: there is nothing for them before the door. */
export class GuestGuard implements Guard {
  async check({ address, query }: Visit): Promise<'allowed' | Refusal> {
    const data = await container.get(StoreData).loadStoreData();
    if (!isSignedIn.in({ data })) return 'allowed';
    if (query.token) void keepUnusedLink(address);
    return { redirect: '/home' };
  }
}
