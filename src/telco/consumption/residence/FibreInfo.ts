import type { ApiClient } from '../../../backend/ApiClient';
import { fieldsOf, textOf } from '../../../core/values/fieldReaders';
import { currentLocaleTag } from '../../../widgets/format/currentLocaleTag';
import { moneyStyle } from '../../../widgets/format/writeMoney';

/** A fibre line, as its owner's login finds it. */
export interface FibreInfo {
  login: string;
  /** The name of what was subscribed to. */
  plan: string;
  /** Kilobits a second, or a text of the operator's own. */
  rate: string;
  /** Until when it is paid. */
  expiration?: string;
}

export async function fetchFibreInfo(api: ApiClient, login: string): Promise<FibreInfo> {
  const { forfait, debit, echeance } = fieldsOf(await api.getJson('/fo-info', { query: { login } }));
  const rate = textOf(debit);
  if (!rate) throw new TypeError('The answer tells of no line');
  return { login, plan: textOf(forfait) ?? '', rate, expiration: textOf(echeance) };
}

/** "20 Mbit/s" for 20000; what is no number is the operator's own text, such as "100 Mb". */
export function rateText(rate: string): string {
  if (!/^\d+$/.test(rate)) return /(\/s|ps)$/i.test(rate) ? rate : `${rate}/s`;
  const megabits = String(Number(rate) / 1000);
  return `${megabits.replace('.', moneyStyle(currentLocaleTag()).decimalSign)}\u00a0Mbit/s`;
}
