import { Kept } from '../../core/Kept';
import { Live } from '../../core/Live';
import { flagOf, isTrue, numberOf } from '../../core/values/fieldReaders';

/** What the money platform has told of the customer's account. */
export const isMerchant = new Kept('isMarchand', isTrue);
/** Closed by the operator: nobody gets in with it. */
export const isAccountClosed = new Kept('isBlocked', isTrue);
/** Until the money platform has said in which state it is. */
export const isAccountUnchecked = new Kept('isAccountUnchecked', isTrue);
export const isAccountMissing = new Kept('hasNotZmy', isTrue);
/** The same, as this run of the app has learnt it. */
export const isAccountMissingNow = new Live('hasNotZmy', flagOf);
/** How often the customer has failed to prove who he or she is since wrong PINs have closed the account. */
export const wrongProofs = new Kept('wrongProofs', (stored) => numberOf(stored) ?? 0);
