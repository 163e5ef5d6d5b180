import type { PromotedItem } from './performItemActions';

export interface PromotedPlan {
  /** How the advertisement calls it. */
  title: string;
  /** The back end's code of the plan. */
  ipp: string;
  /** The number that gets it. */
  beneficiary: string;
}

/** Buys what an advertisement offers. The room where money moves lies above: `app/` binds it under this name. */
export abstract class PlanOrders {
  /** The offer as it is now; nothing when it can't be had, which the customer has been told. */
  abstract readAgain(offer: PromotedItem): Promise<PromotedItem | undefined>;
  /** The customer has agreed already, and is told what has become of it. */
  abstract place(plan: PromotedPlan): Promise<unknown>;
}
