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
  /** The customer has agreed already, and is told what has become of it. */
  abstract place(plan: PromotedPlan): Promise<unknown>;
}
