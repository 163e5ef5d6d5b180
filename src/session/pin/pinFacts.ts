import { Kept } from '../../core/Kept';
import { textOf } from '../../core/values/fieldReaders';

/** How the phone recognises its owner, in the customer's words. */
export const biometryName = new Kept('bioType', textOf);
