import { container } from '../../core/Container';
import type { Guard, Refusal } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';
import { isMainClass } from '../../session/isMainClass';

/** Lets in customers of the operator's main class; the others stay where they are. */
export class UserClassGuard implements Guard {
  async check(): Promise<'allowed' | Refusal> {
    const storeData = container.get(StoreData);
    await storeData.loadStoreData();
    return isMainClass(storeData) ? 'allowed' : {};
  }
}
