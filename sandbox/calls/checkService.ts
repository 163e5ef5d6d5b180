import { hubsOf, withSharers } from '../../src/catalogue/services/hubs';
import { REMOTE_CONFIGURATION } from '../operator/remoteConfiguration';
import { AIRTIME, isMoneyWallet, type Purse } from '../world/Ledger';
import { Refusal, type Texts } from '../world/Refusal';

/** What the operator has set for a service, as far as it counts for payments. */
interface Rules {
  state?: string;
  /** Why it is closed. */
  alert?: Texts | string;
  allowWallets?: string;
}

/**
 * A closed service takes no money, and no other one takes it from an account that may not pay there: the app offers
 * neither, but anybody can call. Published services stand in menus.
 */
export function checkService(id: string, from: Purse, menus?: readonly string[]): void {
  // Services that share a page are open while one of them is.
  if (withSharers(id).map(rulesOf).every(isClosed)) throw new ServiceClosed(rulesOf(id).alert);
  const { allowWallets } =
    withHubs(id, menus)
      .map(rulesOf)
      .find(({ state }) => state === 'open') ?? {};
  const allowed = allowWallets?.toUpperCase();
  if (allowed === 'ZMY' && from.wallet === AIRTIME) throw WRONG_ACCOUNT;
  if (allowed === AIRTIME && isMoneyWallet(from)) throw WRONG_ACCOUNT;
}

function rulesOf(id: string): Rules {
  return (REMOTE_CONFIGURATION.APP_SERVICES_CONFIG_2 as Record<string, Rules>)[id] ?? {};
}

function isClosed({ state }: Rules): boolean {
  return state === 'closed' || state === 'close';
}

function withHubs(id: string, menus?: readonly string[]): readonly string[] {
  return [id, ...hubsOf(id, menus).flatMap((hub) => withHubs(hub))];
}

class ServiceClosed extends Refusal {
  constructor(reason: Rules['alert'] = CLOSED) {
    super('SERVICE_CLOSED', typeof reason === 'string' ? { fr: reason, en: reason } : reason);
  }
}

const CLOSED = { fr: 'Ce service est fermé pour le moment.', en: 'This service is closed at the moment.' };
const WRONG_ACCOUNT = new Refusal('WALLET_NOT_ALLOWED', {
  fr: 'Ce compte ne peut pas payer ici. Choisissez-en un autre.',
  en: 'This account can’t pay here. Please choose another one.',
});
