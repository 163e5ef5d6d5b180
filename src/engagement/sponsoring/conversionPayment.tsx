/*
 * Describes the payout as a `Payment` that `pay` carries out: its name and summary, the wallet it
 * concerns, how the PIN is asked for and the request to send.
 */
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { mainWalletCode } from '../../money/balances/mainWalletCode';
import type { Payment } from '../../payment/Payment';
import { askVerifiedPin } from '../../session/pin/askVerifiedPin';
import { formatMoney } from '../../widgets/format/formatMoney';
import { FactSheet } from '../../widgets/receipt/FactSheet';

/** Pays out what the invitations have earned. The request carries no PIN: the customer has to prove it before. */
export function conversionPayment(amount: number): Payment {
  // The formatted amount serves the texts alone. The order's body is empty, so changing `amount`
  // changes what customers read, not what is requested.
  const sum = formatMoney(amount);
  const name = translate('SPONSORSHIP.CONVERSION_NAME', { params: { AMOUNT: sum } });
  return {
    name,
    summary: <FactSheet title={translate('SPONSORSHIP.RESUME_TITLE')} amount={sum} facts={[]} />,
    from: mainWalletCode(),
    // The wallet handed in is not needed: the PIN is checked for the customer's own number.
    askPin: (_wallet, message) =>
      askVerifiedPin(container.get(StoreData).ownNumber, { purpose: name, message }),
    order: () => ({
      path: '/sponsoring/conversions',
      body: {},
      refusalKeys: 'SPONSORSHIP',
      done: { message: translate('SPONSORSHIP.CONVERSION_SUCCESS') },
      place: 'SPONSORING',
    }),
  };
}
