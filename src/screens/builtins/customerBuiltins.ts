import type { ConfigKinds } from '../../backend/config/configKinds';
import { configValue } from '../../backend/configValue';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { tryParseNumber } from '../../core/values/tryParseNumber';
import { isNumber, type ScriptNative, scriptNumber, scriptText, toScript } from '../../script';
import { UserService } from '../../session/UserService';
import { formatMoney } from '../../widgets/format/formatMoney';
import { currentUser } from '../services/currentUser';
import { storeForScripts } from './storeForScripts';

/** What scripts may know of the customer, and do in the customer's name. */
export const customerBuiltins: Readonly<Record<string, ScriptNative>> = {
  _msisdn: () => currentUser().msisdn || null,
  _firstName: () => container.get(UserService).currentUser.info.firstName,
  _lastName: () => container.get(UserService).currentUser.info.lastName,
  _fullName: () => currentUser().name,
  yondoStore: () => storeForScripts(container.get(StoreData)),

  getConfig: ([key, type]) => {
    const kind = KINDS.get(type);
    return toScript(kind ? configValue(scriptText(key), kind) : configValue(scriptText(key)));
  },
};

const KINDS = new Map<unknown, keyof ConfigKinds>([
  ['int', 'integer'],
  ['list', 'list'],
  ['map', 'map'],
  ['bool', 'boolean'],
]);

/** As every amount of the app is written; nothing for what is no amount. */
export const toCurrency: ScriptNative = ([value, currency, locale, decimals]) => {
  const amount = isNumber(value) ? scriptNumber(value) : tryParseNumber(scriptText(value ?? ''));
  if (amount === undefined) return '';
  return formatMoney(amount, {
    currency: currency == null ? undefined : scriptText(currency),
    locale: locale == null ? undefined : scriptText(locale),
    decimalDigits: isNumber(decimals) ? scriptNumber(decimals) : undefined,
  });
};
