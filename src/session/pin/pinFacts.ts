import { Kept } from '../../core/Kept';
import { isTrue, textOf } from '../../core/values/fieldReaders';

/** The back end wants the PIN that the operator has given to be replaced. */
export const mustChangePin = new Kept('mustChangePin', isTrue);
/** How the phone recognises its owner, in the customer's words. */
export const biometryName = new Kept('bioType', textOf);
