import { container } from '../../core/Container';
import type { Guard } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';

/** Lets only signed-in customers in; everybody else is left with nothing but the welcome page. */
export const needsSession: Guard = {
  async check() {
    const { logged } = await container.get(StoreData).loadStoreData();
    return logged === true ? 'allowed' : { redirect: '/welcome', alone: true };
  },
};
