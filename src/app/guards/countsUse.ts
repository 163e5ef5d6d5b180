import { UsageCounts } from '../../catalogue/UsageCounts';
import { container } from '../../core/Container';
import type { Guard } from '../../core/navigation/route';

/** Turns nobody away: it remembers how often the customer opens a service. */
export function countsUse(serviceKey: string): Guard {
  return {
    async check() {
      if (serviceKey) void container.get(UsageCounts).saveUsageCounts(serviceKey);
      return 'allowed';
    },
  };
}
