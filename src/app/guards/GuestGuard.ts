import { container } from '../../core/Container';
import type { Guard, Refusal } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';

/** Takes signed-in customers home: there is nothing for them before the door. */
export class GuestGuard implements Guard {
  async check(): Promise<'allowed' | Refusal> {
    const { logged } = await container.get(StoreData).loadStoreData();
    return logged === true ? { redirect: '/home' } : 'allowed';
  }
}
