import { translate } from '../../../core/translations/translate';
import { mainWalletCode } from '../../../money/balances/mainWalletCode';
import type { Payment } from '../../../payment/Payment';
import { AUTO_DEBIT_PATH } from './AutoDebitRepository';
import type { Mandate } from './Mandate';
import { mandateAmount, mandateName } from './mandateTexts';

/** Stops a payment that goes off by itself. */
export function revocation(mandate: Mandate): Payment {
  const { referenceId } = mandate;
  return {
    name: translate('AUTO_DEBIT_PAGE.REVOCATION', {
      params: { NAME: mandateName(mandate), AMOUNT: mandateAmount(mandate) },
    }),
    from: mainWalletCode(),
    order: ({ msisdn, pin }) => ({
      path: `${AUTO_DEBIT_PATH}/mandates/delete`,
      body: { sender: { msisdn }, referenceId, secret: pin, em: '' },
      refusalKeys: 'AUTO_DEBIT_PAGE.ERROR',
      refusalFallback: 'AUTO_DEBIT_PAGE.ERROR_REVOKE_OPERATION',
      done: {
        message: translate('AUTO_DEBIT_PAGE.REVOKE_OPERATION_SUCCESS', { params: { ID: referenceId } }),
      },
      events: [['make_transaction_cancellation']],
      failedEvent: ['failed_make_auto_debit_revocation'],
      place: 'RECURRENT',
    }),
  };
}
