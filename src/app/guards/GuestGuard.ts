import { container } from '../../core/Container';
import { isSignedIn } from '../../core/customer';
import type { Guard, Refusal } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';

/** Takes signed-in customers home: there is nothing for them before the door. */
export class GuestGuard implements Guard {
  async check(): Promise<'allowed' | Refusal> {
    const data = await container.get(StoreData).loadStoreData();
    return isSignedIn.in({ data }) ? { redirect: '/home' } : 'allowed';
  }
}
