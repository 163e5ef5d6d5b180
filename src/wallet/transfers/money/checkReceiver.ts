import type { CountryEntry } from '../../../backend/config/parseCorridors';
import { configPattern } from '../../../backend/configPattern';
import { configValue } from '../../../backend/configValue';
import { fetchRemoteConfig } from '../../../backend/fetchRemoteConfig';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { Kept } from '../../../core/Kept';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { textOf } from '../../../core/values/fieldReaders';
import { inTime } from '../../../core/values/inTime';
import { isMobile } from '../../../core/values/phoneNumber';
import { readPattern } from '../../../core/values/readPattern';
import { isHomeNumber } from '../../../payment/receiver/homeNumbers';
import type { Receiver } from '../../../payment/receiver/Receiver';
import { isAboutMissingAccount } from '../../../session/moneyAccount/isAboutMissingAccount';
import type { ZmyAccount } from '../../../session/moneyAccount/ZmyAccount';
import type { ZmyClient } from '../../../session/moneyAccount/ZmyClient';
import { homeCorridor } from '../../../widgets/contacts/corridors';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';

/** How money gets to somebody: to a money account, to a phone without one, or into another country. */
export type Road = 'home' | 'otherNetwork' | 'abroad';

export interface TransferReceiver extends Receiver {
  road: Road;
}

/** Without this answer nobody knows how the money would get there: the customer may try again. */
const RECEIVER_PATIENCE_MS = 15_000;

/** For published pages, which ask for numbers as well. */
const keptPattern = new Kept('tnoConfig', textOf);

type Accounts = Pick<ZmyAccount, 'checkZmyClient'>;

/** Finds out how money gets to a number, or why it can't. */
export async function checkReceiver(
  accounts: Accounts,
  receiver: Receiver,
): Promise<TransferReceiver | string> {
  const { msisdn, corridor } = receiver;
  if (corridor.initial === homeCorridor.initial) {
    return whileWaiting(() => checkAtHome(accounts, receiver));
  }
  // One digit lost, and a number from abroad may be somebody's at home: the customer has to look again.
  const isFromHome = isHomeNumber(msisdn) && !isMobile(msisdn, corridor.initial);
  // What still has its way in from abroad belongs to a country that is not served.
  return /^\d+$/.test(msisdn) && !isFromHome
    ? { ...receiver, road: 'abroad' }
    : translate('TRANSFERT_PAGE.UNAUTHORIZED_NUMBER');
}

async function checkAtHome(accounts: Accounts, receiver: Receiver): Promise<TransferReceiver | string> {
  const { msisdn } = receiver;
  const otherNetworks = await loadTnoConfig();
  const isKnown = isHomeNumber(msisdn) || otherNetworks?.test(msisdn) === true;
  // While nobody can say which numbers others have, any mobile may be one of them.
  const mayExist = isKnown || (!otherNetworks && isMobile(msisdn));
  if (!mayExist) return translate('TRANSFERT_PAGE.UNAUTHORIZED_NUMBER');
  const client = await findClient(accounts, msisdn);
  if (client) return { ...receiver, road: 'home', ownerName: ownerOf(client) };
  // Numbers of other networks may have an account, too: to them, money must not go as a code, nor to nobody's number.
  if (client === undefined || !isKnown) return translate('TRANSFERT_PAGE.NUMBER_NOT_CHECKED');
  return configValue('TNO_ENABLED', 'boolean', true)
    ? { ...receiver, road: 'otherNetwork', notice: translate('TRANSFERT_PAGE.WITHCODE') }
    : translate('TRANSFERT_PAGE.UNAUTHORIZED_TNO');
}

/** Null for a number without a money account, nothing when that can't be found out. */
async function findClient(accounts: Accounts, msisdn: string): Promise<ZmyClient | null | undefined> {
  try {
    const client = await inTime(accounts.checkZmyClient(msisdn), RECEIVER_PATIENCE_MS);
    return client?.isZmyClient === false ? null : client;
  } catch (error) {
    if (isAboutMissingAccount(error)) return null;
    debugLog('A receiver could not be checked', error);
    return undefined;
  }
}

function ownerOf({ firstName, lastName }: ZmyClient): string {
  const isShown = configValue('DISPLAY_BENEFICIARY_NAME_P2P_TRANSFERT', 'boolean', false);
  return isShown && firstName && lastName ? `${firstName} ${lastName}` : '';
}

/** Which numbers belong to other networks; nothing while the operator's answer can't be had. */
export async function loadTnoConfig(): Promise<RegExp | undefined> {
  const key = 'NO_CORVANE_REGEXP';
  const pattern = configValue(key, 'text') ?? (await inTime(fetchRemoteConfig(key)))?.value;
  const storeData = container.get(StoreData);
  if (pattern && pattern !== keptPattern.in(storeData)) {
    void storeData.keepForCustomer(keptPattern.as(pattern));
  }
  return readPattern(pattern);
}

/** Which numbers of the address book can be sent money at all. */
export function msisdnPattern(corridors: readonly CountryEntry[]): string {
  const abroad = corridors.filter(({ initial }) => initial !== homeCorridor.initial);
  return [
    configPattern('PATTERN', '(^((0+|\\+)223)?([78569][0-9]{7})$)'),
    ...abroad.map(({ initial }) => `^(0+|\\+)${initial}`),
  ].join('|');
}
