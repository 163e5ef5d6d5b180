import type { AppConfig } from '../core/AppConfig';
import { accessToken, ownNumber, renewalToken } from '../core/customer';
import { Live } from '../core/Live';
import { chosenSettings } from '../core/SettingsStore';
import type { StoreData } from '../core/StoreData';
import { type Fields, isRecord, textOf } from '../core/values/fieldReaders';
import type { AppDeviceInfo } from '../platform/AppDeviceInfo';
import { scramblePayload } from './scrambler/scrambler';

/** Who the customer is to the shop, and to the money platform. */
const shopToken = new Live('eshopToken', textOf);
const moneyAccount = new Live('zmyAccount', (held) => (isRecord(held) ? held : undefined));

interface Sources {
  config: AppConfig;
  session: Pick<StoreData, 'data' | 'liveState'>;
  app: AppDeviceInfo;
  /** For what the back end tells everybody. */
  isOpen?: boolean;
}

/** What every call to the back end carries: who asks, with which app, on which device, in which language. */
export function buildRequestHeaders(sources: Sources): Record<string, string> {
  const { config, session, app, isOpen } = sources;
  const version = `${app.appVersion}-${app.appBuild}`;
  const headers = {
    ...(isOpen ? {} : tokenHeaders(session)),
    ...customerHeaders(session),
    'Content-Type': 'application/json',
    AppVersion: version,
    __app_version__: version,
    __app_version_name__: config.appVersionName,
    __app_key__: appKey(config, app.uuid),
    __package_name__: app.packageName,
    __zms_user_language__: chosenSettings.in(session).language ?? config.defaultLang,
    __zms_terminal_uuid__: app.uuid,
    __zms_terminal_os__: app.os,
    __zms_terminal_version__: app.version,
    __zms_terminal_model__: app.model,
    __zms_terminal_manufacturer__: app.manufacturer,
  };
  return Object.fromEntries(Object.entries(headers).map(([name, value]) => [name, headerText(value)]));
}

function tokenHeaders(session: Sources['session']): Record<string, string> {
  const headers: Record<string, string> = {};
  const [access, renewal] = [accessToken.in(session), renewalToken.in(session)];
  if (access) {
    headers.Authorization = `Bearer ${access}`;
    const shop = shopToken.in(session);
    if (shop) headers.__ESHOP_TOKEN__ = shop;
  }
  if (renewal) headers.__wuru_access_refresh_token__ = renewal;
  return headers;
}

function customerHeaders(session: Sources['session']): Record<string, string> {
  const msisdn = ownNumber.in(session);
  if (!msisdn) return {};
  return { __msisdn__: msisdn, __zms_username__: userHeaderName(msisdn, moneyAccount.in(session)) };
}

function userHeaderName(msisdn: string, account: Fields | undefined): string {
  if (!account) return msisdn;
  const { firstName, lastName } = account;
  return String(firstName ?? (lastName ? ` ${lastName}` : ''));
}

/** Proves that the call comes from the app. Another text each time. */
function appKey(config: AppConfig, terminal: string): string {
  const middle = Math.floor(terminal.length / 2);
  const [start, end] = [terminal.slice(0, middle), terminal.slice(middle)];
  return scramblePayload(start, config.text('apiKey'), terminal, end, config.alphabet);
}

const NOT_FOR_HEADERS = /[^\x20-\x7e\xa0-\xff]/g;

/** A header carries Western letters only, and one wrong letter in a name would stop all calls: "Mošweu" goes as "Mosweu". */
function headerText(value: string): string {
  return value.replace(NOT_FOR_HEADERS, (letter) => letter.normalize('NFD').replace(NOT_FOR_HEADERS, ''));
}
