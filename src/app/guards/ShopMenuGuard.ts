import type { TellWhy } from '../../catalogue/states/TellWhy';
import { attempt } from '../../core/attempt';
import { container } from '../../core/Container';
import { splitAddress } from '../../core/navigation/address';
import { matchPath } from '../../core/navigation/findRoute';
import { Navigator } from '../../core/navigation/Navigator';
import type { Guard, Refusal, Visit } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { inTime } from '../../core/values/inTime';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { leadAway } from './leadAway';

const PATIENCE_MS = 5000;
const DELIVERIES = '/marketplace/delivery-itinerary';
const TICKETS = '/marketplace/qrcode-validation';

/** Keeps everybody out of the pages that the shop's menu has for others only. */
export class ShopMenuGuard implements Guard {
  async check({ address, refused }: Visit): Promise<'allowed' | Refusal> {
    if (refused) return 'allowed';
    const { path } = splitAddress(address);
    // What is done there concerns other people: nobody gets in before it is known that they may.
    if ([DELIVERIES, TICKETS].some((job) => matchPath(job, path))) {
      const isTap = container.get(Navigator).currentPage !== undefined;
      const afterwards = await askMenu(path, isTap ? whileWaiting : undefined);
      return afterwards ? { redirect: '/marketplace', afterwards } : 'allowed';
    }
    void attempt(async () => {
      const explain = await askMenu(path);
      if (explain) await leadAway(address, explain);
    });
    return 'allowed';
  }
}

/** Nothing when the page is for this customer; else what tells them why it isn't. `wait` covers the page meanwhile. */
async function askMenu(
  path: string,
  wait: typeof whileWaiting = (work) => work(),
): Promise<TellWhy | undefined> {
  const [{ MarketplaceClient }, { MarketplaceMenu }] = await Promise.all([
    import('../../marketplace/catalogue/MarketplaceClient'),
    import('../../marketplace/catalogue/menu/MarketplaceMenu'),
  ]);
  const menu = container.get(MarketplaceMenu);
  const isDelivery = matchPath(DELIVERIES, path) !== undefined;
  if (!menu.isTold && !isDelivery) await wait(() => inTime(menu.load(), PATIENCE_MS));
  if (menu.isFor(path)) return undefined;
  // Somebody may have begun to work for the shop since the phone last heard of it.
  const questions = Promise.all([container.get(MarketplaceClient).introduce(), menu.load()]);
  const [isAnswered = false] = (await wait(() => inTime(questions, PATIENCE_MS))) ?? [];
  if (menu.isFor(path)) return undefined;
  const reason = isDelivery ? 'MARKETPLACE.DELIVERY_ITINERARY.AGENTS_ONLY' : 'MARKETPLACE.STAFF_ONLY';
  // Without a connection nobody knows who does what.
  return () => explain(isAnswered && menu.isTold ? reason : 'ERROR_WHILE_OPERATION');
}

async function explain(reason: string): Promise<void> {
  const { showErrorToast } = await import('../../widgets/toasts/showErrorToast');
  showErrorToast(translate(reason));
}
