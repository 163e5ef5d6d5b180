import { loadOnTap } from '../../backend/loadOnTap';
import type { PlanOrders, PromotedPlan } from '../../widgets/promotions/PlanOrders';
import type { PromotedItem } from '../../widgets/promotions/performItemActions';

/** Few customers buy from an advertisement: what that takes is loaded only then. */
export class PromotedPlans implements PlanOrders {
  async readAgain(offer: PromotedItem): Promise<PromotedItem | undefined> {
    return (await loadOnTap(() => import('./readOfferAgain'))).readOfferAgain(offer);
  }

  async place(plan: PromotedPlan): Promise<void> {
    const [{ pay }, { planPayment }] = await loadOnTap(() =>
      Promise.all([import('../../payment/pay'), import('./planPayment')]),
    );
    await pay(planPayment(plan));
  }
}
