import type { CountryEntry } from '../../backend/config/parseCorridors';
import { translate } from '../../core/translations/translate';
import { homeCorridor } from '../../widgets/contacts/corridors';
import { fullNumberText, numberText } from '../../widgets/contacts/numberText';
import type { IconName } from '../../widgets/icons/AppIcon';
import type { ReceiptTarget } from '../../widgets/receipt/Receipt';
import type { Party } from '../dealPayment';

/** Who gets it, once the number has passed its checks. */
export interface Receiver {
  corridor: CountryEntry;
  /** In national form. */
  msisdn: string;
  /** What the customer calls this person; "" for a number without a name. */
  name: string;
  /** Whose account it is, as the back end knows it. */
  ownerName?: string;
  /** What the customer has to know before paying, such as that the number has no account. */
  notice?: string;
}

export function shownName({ name, ownerName = '' }: Receiver): string {
  return name || ownerName;
}

/** The number with its country's code, as the texts for numbers take it. */
export function phoneOf({ msisdn, corridor }: Receiver) {
  return { msisdn, initial: corridor.initial };
}

/** "Thabo Moeti, 71 00 00 02" */
function describeReceiver(receiver: Receiver): string {
  return [shownName(receiver), numberText(phoneOf(receiver))].filter(Boolean).join(', ');
}

export function receiptTargetOf(receiver: Receiver): ReceiptTarget {
  const named = (name = '') => [name, fullNumberText(phoneOf(receiver))].filter(Boolean).join(', ');
  return {
    label: translate('BENEFICIARY'),
    value: named(shownName(receiver)),
    valueForOthers: named(receiver.ownerName),
  };
}

/** `icon` where the number is no person's. */
export function toReceiver(receiver: Receiver, icon?: IconName): Party {
  return {
    told: describeReceiver(receiver),
    inLastLook: {
      name: shownName(receiver),
      line: numberText(phoneOf(receiver)),
      icon,
      notice: receiver.notice,
    },
    onReceipt: receiptTargetOf(receiver),
  };
}

/** What is paid for the customer's own line. */
export function toMyself(msisdn: string): Party {
  return toReceiver({ corridor: homeCorridor, msisdn, name: translate('BUY_FORFAIT_AND_DATA.MY_SELF') });
}
