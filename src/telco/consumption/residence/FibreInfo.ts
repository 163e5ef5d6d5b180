import type { ApiClient } from '../../../backend/ApiClient';
import { fieldsOf, textOf } from '../../../core/values/fieldReaders';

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

/** "20.0 Mo/s" for 20000; what is no number stays as it is. */
export function rateText(rate: string, gap: '' | ' '): string {
  if (!/^\d+$/.test(rate)) return `${rate}${gap}/s`;
  const thousands = Number(rate) / 1000;
  return `${Number.isInteger(thousands) ? thousands.toFixed(1) : thousands}${gap}Mo/s`;
}
