import { translate } from '../../core/translations/translate';
import type { Payment } from '../../payment/Payment';
import { storedNumberText } from '../../widgets/contacts/numberText';

interface PromotedPlan {
  /** How the advertisement calls it. */
  title: string;
  /** The back end's code of the plan. */
  ipp: string;
  /** The number that gets it. */
  beneficiary: string;
}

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
