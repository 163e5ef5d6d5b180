import { configValue } from '../../../backend/configValue';
import { container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { dateOf } from '../../../core/values/dateOf';
import { textOf } from '../../../core/values/fieldReaders';
import { balanceNames } from '../../../money/telco/balanceView';
import { type BalanceKind, isOver, isUnlimited, type TelcoBalance } from '../../../money/telco/TelcoBalance';
import { formatDate } from '../../../widgets/dates/formatDate';
import { currentLocaleTag } from '../../../widgets/format/currentLocaleTag';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { moneyStyle } from '../../../widgets/format/writeMoney';
import type { IconName } from '../../../widgets/icons/AppIcon';

const ICONS: Readonly<Record<string, IconName>> = {
  DATA: 'internet-mobile',
  VOICE: 'suivi-conso-voice',
  SMS: 'suivi_conso_sms',
  MONEY: 'suivi-conso-principal',
} satisfies Record<BalanceKind, IconName>;

/** For a kind of balance, or for a group of the operator's own. */
export function balanceIcon(kind = ''): IconName {
  return ICONS[kind] ?? 'bundles';
}

/** The operator's name for it (the main balance has it under its code), else the app's, else what the back end calls it. */
export function balanceName({ type = '', code = '' }: TelcoBalance): string {
  const names = balanceNames.in(container.get(StoreData));
  const fallbackKey = type.replaceAll('_', ' ');
  return textOf(names[type] ?? names[code]) ?? translate(`SUIVI_CONSO_PAGE.ACCOUNT.${type}`, { fallbackKey });
}

const PULA = /^(money|bwp|p)$/i;
const HOURS = /^(h|hours)$/i;

interface Quantity {
  amount: string;
  unit?: string;
}

/** How much is left: "3,2" and "Go", or "12,50 P", which has its unit within. */
export function quantityLeft(balance: TelcoBalance): Quantity {
  const { balance: amount = '', balanceString, unit = '', kind } = balance;
  if (isUnlimited(balance)) return { amount: translate('SUIVI_CONSO_PAGE.UNLIMITED') };
  if (balanceString) return { amount: balanceString };
  if (PULA.test(unit)) return { amount: formatMoney(Number(amount)) };
  if (HOURS.test(unit)) return hoursLeft(Number(amount));
  // Nobody counts calls in hundredths of a minute.
  if (kind === 'VOICE' && Number(amount) >= 1) return { amount: String(Math.floor(Number(amount))), unit };
  return { amount: amount.replace('.', moneyStyle(currentLocaleTag()).decimalSign), unit };
}

function hoursLeft(amount: number): Quantity {
  const minutes = Math.round(amount * 60);
  if (minutes < 60) return { amount: String(minutes), unit: translate('UNITS.MIN') };
  const params = { H: Math.floor(minutes / 60), M: String(minutes % 60).padStart(2, '0') };
  return { amount: translate('SUIVI_CONSO_PAGE.HOURS_LEFT', { params }) };
}

/** Until when it can be used; "" for what doesn't end. */
export function expiryText(
  balance: Pick<TelcoBalance, 'expiration'>,
  pattern = consumptionDateFormat(),
): string {
  const end = dateOf(balance.expiration);
  if (!end) return '';
  const text = isOver(balance) ? 'EXPIRED_SINCE' : 'EXPIRATION';
  return translate(`SUIVI_CONSO_PAGE.${text}`, { params: { DATE: formatDate(end, pattern) } });
}

function consumptionDateFormat(): string {
  return configValue('DATE_FORMAT', 'text', 'dd-MM-yyyy HH:mm');
}
