import { translate } from '../../core/translations/translate';
import { keptNumber } from '../../widgets/contacts/keptNumber';
import type { TakenFavorite } from '../../widgets/favorites/FavoriteForms';
import type { Receiver } from './Receiver';
import type { ReceiverChoice } from './ReceiverChoice';

/** A number for the favourites, if the form would go on with it. */
export async function takeReceiver<R extends Receiver>(
  choice: ReceiverChoice<R>,
  typed: string,
): Promise<TakenFavorite> {
  choice.type(typed);
  const receiver = choice.isNumberTyped.peek() && (await choice.choose({ msisdn: typed }));
  if (receiver) return keptNumber(receiver.msisdn, receiver.corridor);
  return choice.problem.peek() ?? translate('FAVORITE.NOT_TAKEN');
}
