import { translate } from '../../core/translations/translate';
import type { Payment } from '../../payment/Payment';
import { storedNumberText } from '../../widgets/contacts/numberText';
import type { PromotedPlan } from '../../widgets/promotions/PlanOrders';

/** What an advertisement offers, for the number that it names. */
export function planPayment({ title, ipp, beneficiary }: PromotedPlan): Payment {
  return {
    name: `${title} › ${storedNumberText(beneficiary)}`,
    from: null,
    order: ({ msisdn }) => ({
      path: '/place-plan',
      body: { msisdn: beneficiary, ipp, tierce: msisdn },
      refusalKeys: 'PROMOTION',
      done: { message: translate('PROMOTION.DONE') },
      place: 'CONSUMPTION',
    }),
  };
}
