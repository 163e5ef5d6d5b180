import { ReceiverChoice } from '../../../payment/receiver/ReceiverChoice';
import type { ZmyAccount } from '../../../session/moneyAccount/ZmyAccount';
import { corridorList } from '../../../widgets/contacts/corridors';
import { checkReceiver, msisdnPattern, type TransferReceiver } from './checkReceiver';
import { RECENT_RECEIVERS } from './transferPayment';

/** Whom money can be sent to. */
export function transferReceivers(findAccounts: () => ZmyAccount): ReceiverChoice<TransferReceiver> {
  return new ReceiverChoice(() => ({
    favoritesKey: RECENT_RECEIVERS,
    numberPattern: msisdnPattern(corridorList()),
    corridors: corridorList(),
    myselfRefused: 'TRANSFERT_PAGE.CANT_TRANSFERT_TO_OWN_MSISDN',
    check: (receiver) => checkReceiver(findAccounts(), receiver),
  }));
}
