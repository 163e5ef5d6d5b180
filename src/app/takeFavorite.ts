/*
 * Chooses by the key of a favourites list which check a typed text must pass, and answers with the
 * favourite to keep or with a translated refusal. Keys in the map come first, then the purchases
 * that `receiversOf` knows. Any other key asks only for a digit somewhere in the text.
 */
import { container } from '../core/Container';
import { translate } from '../core/translations/translate';
import { inviteeChoice } from '../engagement/sponsoring/requests/inviteeChoice';
import { takePayee } from '../payment/payee/takePayee';
import { takeReceiver } from '../payment/receiver/takeReceiver';
import { ZmyAccount } from '../session/moneyAccount/ZmyAccount';
import { takeHomeLine } from '../telco/consumption/residence/takeHomeLine';
import { receiversOf } from '../telco/purchases/receiversOf';
import { SHOPS } from '../wallet/payments/shops/ShopPaymentStore';
import { transferReceivers } from '../wallet/transfers/money/transferReceivers';
import { AGENTS } from '../wallet/withdrawals/cashout/CashoutStore';
import type { TakenFavorite } from '../widgets/favorites/FavoriteForms';
import { favoriteValue } from '../widgets/favorites/favoriteValue';

type Form = (typed: string) => Promise<TakenFavorite>;

/**
 * Called for each favourite, so nothing is taken from the container while this module loads, when
 * its bindings may not be made yet.
 */
const transfers = () => transferReceivers(() => container.get(ZmyAccount));

const FORMS: ReadonlyMap<string, Form> = new Map<string, Form>([
  ['FAVS.SERVICE.CASHOUT', (typed) => takePayee(AGENTS, typed)],
  ['FAVS.SERVICE.MERCHANTS', (typed) => takePayee(SHOPS, typed)],
  ['FAVS.SERVICE.SPONSORING_NEW_REQUEST', (typed) => takeReceiver(inviteeChoice(), typed)],
  ['FAVS.SERVICE.SUIVI_CONSO_FIXE', takeHomeLine],
  ['FAVS.SERVICE.ZMY_TRANSFERT', (typed) => takeReceiver(transfers(), typed)],
]);

/** Has the form of a list of favourites look at what is to be added to it. */
export async function takeFavorite(key: string, typed: string): Promise<TakenFavorite> {
  const form = FORMS.get(key);
  if (form) return form(typed);
  // Keys unknown here too fall through to the last line, where `1234 5678-90` passes and a text
  // without digits is refused.
  const purchase = receiversOf(key);
  if (purchase) return takeReceiver(purchase, typed);
  // Bank accounts, and what pages of the operator's own take.
  return /\d/.test(typed) ? { value: favoriteValue(key, typed) } : translate('FAVORITE.NOT_TAKEN');
}
