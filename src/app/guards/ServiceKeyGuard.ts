import type { CountedKey } from '../../catalogue/countedKeys';
import { UsageCounts } from '../../catalogue/UsageCounts';
import { container } from '../../core/Container';
import type { Guard } from '../../core/navigation/route';

/** Turns nobody away: it remembers how often the customer opens a service. */
export class ServiceKeyGuard implements Guard {
  constructor(readonly serviceKey: CountedKey) {}

  async check(): Promise<'allowed'> {
    void container.get(UsageCounts).saveUsageCounts(this.serviceKey);
    return 'allowed';
  }
}
