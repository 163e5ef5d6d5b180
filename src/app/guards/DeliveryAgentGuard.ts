import { container } from '../../core/Container';
import type { Guard, Refusal, Visit } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';

/** Leads everybody into the shop who doesn't deliver for it. */
export class DeliveryAgentGuard implements Guard {
  async check({ refused }: Visit): Promise<'allowed' | Refusal> {
    if (refused) return 'allowed';
    const [{ MarketplaceClient }, { MarketplaceMenu }] = await Promise.all([
      import('../../marketplace/catalogue/MarketplaceClient'),
      import('../../marketplace/catalogue/menu/MarketplaceMenu'),
    ]);
    const client = container.get(MarketplaceClient);
    await client.check();
    const menu = container.get(MarketplaceMenu);
    await menu.load();
    if (menu.isDeliveryAgent) return 'allowed';
    return { redirect: '/marketplace', afterwards: () => void explain(client.id !== '') };
  }
}

/** Without a connection nobody knows who delivers. */
async function explain(isKnown: boolean): Promise<void> {
  const { showErrorToast } = await import('../../widgets/toasts/showErrorToast');
  showErrorToast(translate(isKnown ? 'MARKETPLACE.DELIVERY_ITINERARY.AGENTS_ONLY' : 'ERROR_WHILE_OPERATION'));
}
