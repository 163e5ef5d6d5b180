import { translate } from '../../../core/translations/translate';
import { mainWalletCode } from '../../../money/balances/mainWalletCode';
import type { Payment } from '../../../payment/Payment';

/** Says that a card which an agent has handed out belongs to the customer. */
export function cardConfirmation(): Payment {
  return {
    name: translate('CARD_ASSOCIATION.TITLE'),
    from: mainWalletCode(),
    order: ({ pin }) => ({
      path: '/userId/confirmAssociation',
      body: { secret: pin },
      refusalKeys: 'CARD_ASSOCIATION',
      refusalFallback: 'CARD_ASSOCIATION.ERROR_RESUME_MSG',
      done: { message: translate('CARD_ASSOCIATION.SUCCESS_RESUME_MSG') },
      unknownText: translate('CARD_ASSOCIATION.UNKNOWN'),
      traceText: translate('CARD_ASSOCIATION.TRACE'),
      place: null,
    }),
  };
}
