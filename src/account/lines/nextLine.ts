import { Kept } from '../../core/Kept';
import { textOf } from '../../core/values/fieldReaders';

/** To which the customer is changing. Until an answer has come, only the back end knows whether that is done. */
export const nextLine = new Kept('nextLine', textOf);
