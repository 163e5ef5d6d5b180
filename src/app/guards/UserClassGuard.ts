import { configValue } from '../../backend/configValue';
import { container } from '../../core/Container';
import type { Guard, Refusal } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';

/** Lets in customers of the operator's main class; the others stay where they are. */
export class UserClassGuard implements Guard {
  async check(): Promise<'allowed' | Refusal> {
    const stored = await container.get(StoreData).loadStoreData();
    const mainClass = configValue('CLASSIFY', 'text', 'CQL');
    return (stored.class ?? mainClass) === mainClass ? 'allowed' : {};
  }
}
