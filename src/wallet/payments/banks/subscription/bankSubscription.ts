import { translate } from '../../../../core/translations/translate';
import { mainWalletCode } from '../../../../money/balances/mainWalletCode';
import type { Payment } from '../../../../payment/Payment';
import type { Bank } from '../BankAccount';
import { BANK_PATH } from '../BankRepository';

const EVENT = 'make_bank_to_wallet_service_subscription';

/** Links the customer's account at a bank to the wallet. */
export function bankSubscription({ id, name }: Bank): Payment {
  const params = { BANK: name };
  return {
    name: translate('FINANCIAL_SERVICES.SUBSCRIPTION_NAME', { params }),
    from: mainWalletCode(),
    order: ({ msisdn, pin }) => ({
      path: `${BANK_PATH}/subscribe`,
      body: { bankId: id, secret: pin, msisdn },
      refusalKeys: 'FINANCIAL_SERVICES',
      done: {
        message: translate('FINANCIAL_SERVICES.SUBSCRIBED', { params }),
        hasOwnWords: true,
        hint: translate('FINANCIAL_SERVICES.CORVANE_THKS_LOYALTY'),
      },
      events: [[EVENT, { bank: name }]],
      failedEvent: [`failed_${EVENT}`, { bank: name }],
      unknownText: translate('FINANCIAL_SERVICES.SUBSCRIPTION_UNKNOWN', { params }),
      traceText: translate('FINANCIAL_SERVICES.SUBSCRIPTION_TRACE', { params }),
      place: null,
    }),
  };
}
