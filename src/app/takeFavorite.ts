import { container } from '../core/Container';
import { translate } from '../core/translations/translate';
import { takePayee } from '../payment/payee/takePayee';
import { takeReceiver } from '../payment/receiver/takeReceiver';
import { ZmyAccount } from '../session/moneyAccount/ZmyAccount';
import type { TakenFavorite } from '../widgets/favorites/FavoriteForms';
import { favoriteValue } from '../widgets/favorites/favoriteValue';

type Form = (typed: string) => Promise<TakenFavorite>;

const FORMS: ReadonlyMap<string, Form> = new Map<string, Form>([
  [
    'FAVS.SERVICE.CASHOUT',
    async (typed) => takePayee((await import('../wallet/withdrawals/cashout/CashoutStore')).AGENTS, typed),
  ],
  [
    'FAVS.SERVICE.MERCHANTS',
    async (typed) => takePayee((await import('../wallet/payments/shops/ShopPaymentStore')).SHOPS, typed),
  ],
  [
    'FAVS.SERVICE.SPONSORING_NEW_REQUEST',
    async (typed) => {
      const { inviteeChoice } = await import('../engagement/sponsoring/requests/inviteeChoice');
      return takeReceiver(inviteeChoice(), typed);
    },
  ],
  [
    'FAVS.SERVICE.SUIVI_CONSO_FIXE',
    async (typed) => (await import('../telco/consumption/residence/takeHomeLine')).takeHomeLine(typed),
  ],
  [
    'FAVS.SERVICE.ZMY_TRANSFERT',
    async (typed) => {
      const { transferReceivers } = await import('../wallet/transfers/money/transferReceivers');
      const accounts = container.get(ZmyAccount);
      return takeReceiver(
        transferReceivers(() => accounts),
        typed,
      );
    },
  ],
]);

/** Has the form of a list of favourites look at what is to be added to it. */
export async function takeFavorite(key: string, typed: string): Promise<TakenFavorite> {
  const form = FORMS.get(key);
  if (form) return form(typed);
  const { receiversOf } = await import('../telco/purchases/receiversOf');
  const choice = receiversOf(key);
  if (choice) return takeReceiver(choice, typed);
  // Bank accounts, and what pages of the operator's own take.
  return /\d/.test(typed) ? { value: favoriteValue(key, typed) } : translate('FAVORITE.NOT_TAKEN');
}
