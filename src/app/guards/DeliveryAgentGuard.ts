import { container } from '../../core/Container';
import type { Guard, Refusal, Visit } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { inTime } from '../../core/values/inTime';

const PATIENCE_MS = 5000;

/** Leads everybody into the shop who doesn't deliver for it. */
export class DeliveryAgentGuard implements Guard {
  async check({ refused }: Visit): Promise<'allowed' | Refusal> {
    if (refused) return 'allowed';
    const [{ MarketplaceClient }, { MarketplaceMenu }] = await Promise.all([
      import('../../marketplace/catalogue/MarketplaceClient'),
      import('../../marketplace/catalogue/menu/MarketplaceMenu'),
    ]);
    const menu = container.get(MarketplaceMenu);
    if (menu.isDeliveryAgent) return 'allowed';
    // Somebody may have become one since the phone last heard of it.
    const questions = Promise.all([container.get(MarketplaceClient).introduce(), menu.load()]);
    const [isAnswered = false] = (await inTime(questions, PATIENCE_MS)) ?? [];
    if (menu.isDeliveryAgent) return 'allowed';
    return { redirect: '/marketplace', afterwards: () => void explain(isAnswered) };
  }
}

/** Without a connection nobody knows who delivers. */
async function explain(isKnown: boolean): Promise<void> {
  const { showErrorToast } = await import('../../widgets/toasts/showErrorToast');
  showErrorToast(translate(isKnown ? 'MARKETPLACE.DELIVERY_ITINERARY.AGENTS_ONLY' : 'ERROR_WHILE_OPERATION'));
}
