import { Kept } from '../../../core/Kept';
import { isTrue } from '../../../core/values/fieldReaders';

/** The customer has said no to the card that waits. Which one that is nobody tells: it holds until none waits. */
export const declinedCard = new Kept('declinedCard', isTrue);
