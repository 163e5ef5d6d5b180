import { Kept } from '../../core/Kept';
import { isTrue, numberOf } from '../../core/values/fieldReaders';

/** What the money platform has told of the customer's account. */
export const isMerchant = new Kept('isMarchand', isTrue);
/** Closed by the operator: nobody gets in with it. */
export const isAccountClosed = new Kept('isBlocked', isTrue);
/** Until the money platform has said in which state it is. */
export const isAccountUnchecked = new Kept('isAccountUnchecked', isTrue);
export const isAccountMissing = new Kept('hasNotZmy', isTrue);
/** How often the customer has failed to prove who he or she is since wrong PINs have closed the account. */
export const wrongProofs = new Kept('wrongProofs', (stored) => numberOf(stored) ?? 0);
