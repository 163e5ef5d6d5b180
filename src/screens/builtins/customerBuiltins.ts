import { ApiClient } from '../../backend/ApiClient';
import type { ConfigKinds } from '../../backend/config/configKinds';
import { configValue } from '../../backend/configValue';
import { scrambleForSession } from '../../backend/scrambler';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { fieldsOf } from '../../core/values/fieldReaders';
import { tryParseNumber } from '../../core/values/tryParseNumber';
import { fromScript, isNumber, numberOf, type ScriptNative, textOf, toScript } from '../../script';
import { askPin } from '../../session/askPin';
import { UserService } from '../../session/UserService';
import { TariffService } from '../../wallet/accounts/tariffs/TariffService';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { formatMoney } from '../../widgets/format/formatMoney';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { currentUser } from '../services/currentUser';
import { storeForScripts } from './storeForScripts';

/** What scripts may know of the customer, and do in the customer's name. */
export const customerBuiltins: Readonly<Record<string, ScriptNative>> = {
  _msisdn: () => currentUser().msisdn || null,
  _firstName: () => container.get(UserService).currentUser.info.firstName,
  _lastName: () => container.get(UserService).currentUser.info.lastName,
  _fullName: () => currentUser().name,
  yondoStore: () => storeForScripts(container.get(StoreData)),

  getPin: ([title, , isPlain]) => givePin(title, isPlain === true),
  getPinWithEm: async ([title, withEm, isPlain]) => {
    const pins = await givePin(title, isPlain === true);
    const [pin, , hidden] = pins;
    return withEm === true && pin !== null ? encryptPin(pin, hidden) : pins;
  },
  getClientInfos: async ([secret]) => {
    const pin =
      secret == null
        ? await askPin({ title: translate('SCREENS.YOUR_PIN'), scramble: false })
        : textOf(secret);
    if (pin === null) return toScript({ status: 400, error: 'cancelled' });
    try {
      const data = await whileWaiting(() => checkClient(pin));
      return toScript({ status: 200, data });
    } catch (error) {
      return toScript({ status: 400, error: (error as Error).message });
    }
  },

  getFees: async ([request]) => {
    const { amount, code, service } = fieldsOf(fromScript(request));
    const sum = tryParseNumber(String(amount)) ?? Number.NaN;
    const fee = await container.get(TariffService).computeTariffFee(sum, String(code), String(service));
    return Number(fee ?? 0);
  },
  getConfig: ([key, type]) => {
    const kind = KINDS.get(type);
    return toScript(kind ? configValue(textOf(key), kind) : configValue(textOf(key)));
  },
  showWuruError: ([message]) => showErrorDialog(textOf(message ?? '')),
};

/** The PIN for the script and the one to send. The hidden one opens nothing but this customer's session. */
async function givePin(title: unknown, isPlain: boolean): Promise<[string | null, null, string | null]> {
  const typed = await askPin({
    title: title == null ? translate('SCREENS.YOUR_PIN') : textOf(title),
    scramble: false,
  });
  if (typed === null) return [null, null, null];
  const hidden = scrambleForSession(typed);
  return [isPlain ? typed : hidden, null, hidden];
}

/** For partners who read PINs in a way of their own; null when the back end can't help. */
async function encryptPin(pin: string, hidden: string | null): Promise<unknown[] | null> {
  try {
    const answer = await container.get(ApiClient).getJson('/encrypt-pin', { query: { pin: hidden } });
    const { encodedPin = null, em = null } = fieldsOf(answer);
    return [encodedPin, em, pin];
  } catch {
    // What went wrong may hold the address, and that the PIN.
    debugLog('A PIN could not be made ready for a partner');
    return null;
  }
}

function checkClient(secret: string): Promise<unknown> {
  const { msisdn } = currentUser();
  return container.get(ApiClient).postWithPin('/wallet-manager/zmy/check-client-infos', (scramble) => ({
    msisdn,
    secret: scramble(secret),
  }));
}

const KINDS = new Map<unknown, keyof ConfigKinds>([
  ['int', 'integer'],
  ['list', 'list'],
  ['map', 'map'],
  ['bool', 'boolean'],
]);

/** As every amount of the app is written; nothing for what is no amount. */
export const toCurrency: ScriptNative = ([value, currency, locale, decimals]) => {
  const amount = isNumber(value) ? numberOf(value) : tryParseNumber(textOf(value ?? ''));
  if (amount === undefined) return '';
  return formatMoney(amount, {
    currency: currency == null ? undefined : textOf(currency),
    locale: locale == null ? undefined : textOf(locale),
    decimalDigits: isNumber(decimals) ? numberOf(decimals) : undefined,
  });
};
