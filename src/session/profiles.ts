import { Kept } from '../core/Kept';
import { textOf } from '../core/values/fieldReaders';

/** How the customer is filed at each of the operator's two companies: some services are hidden from some profiles. */
export const lineProfile = new Kept('TELCO_PROFIL', textOf);
export const moneyProfile = new Kept('ZMY_PROFIL', textOf);
/** Also where the answer was that there are none. */
export const areProfilesKnown = new Kept(lineProfile.name, (stored) => stored !== undefined);
