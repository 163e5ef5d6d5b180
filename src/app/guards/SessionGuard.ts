import { container } from '../../core/Container';
import type { Guard, Refusal } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';

/** Lets only signed-in customers in; everybody else is left with nothing but the welcome page. */
export class SessionGuard implements Guard {
  async check(): Promise<'allowed' | Refusal> {
    const { logged } = await container.get(StoreData).loadStoreData();
    return logged === true ? 'allowed' : { redirect: '/welcome', alone: true };
  }
}
