import type { ApiClient } from '../../../backend/ApiClient';
import { debugLog } from '../../../core/debugLog';
import { dateOf } from '../../../core/values/dateOf';
import { type Fields, fieldsOf, isRecord, readRows, textOf } from '../../../core/values/fieldReaders';
import { inTime } from '../../../core/values/inTime';
import { balanceFromAccountJson, isOver, type TelcoBalance } from '../../../money/telco/TelcoBalance';

/** What a box at home still holds. A balance without a readable end is none that can be used. */
export async function fetchBoxBalances(api: ApiClient, number: string): Promise<readonly TelcoBalance[]> {
  const answer = await api.getJson('/line-account-state', { query: { msisdn: number } });
  const accounts = readRows(fieldsOf(answer).sousComptesZte, (row) => row);
  return accounts
    .flatMap((account) => balanceFromAccountJson(account) ?? [])
    .filter((balance) => dateOf(balance.expiration) && !isOver(balance))
    .sort((a, b) => (a.code ?? '').localeCompare(b.code ?? ''));
}

/** Months of internet that are paid for already. Their owner starts each of them. */
export interface PrepaidMonths {
  bundle: string;
  monthsLeft: string;
  nextStart: string;
  /** What the back end wants to read again when a month is started. */
  order: Fields;
}

const PATIENCE_MS = 5000;

const ORDER = [
  'nombreMoisRestant',
  'dateProchainDepot',
  'forfaitPreacheter',
  'forfaitEnAttente',
  'datePreAchat',
  'codeOffre',
  'nombreMoisPreachat',
  'msisdnContact',
  'idContrat',
];

/** Nothing for a box without such months, nor where nobody can tell: its balances are shown all the same. */
export async function fetchPrepaidMonths(
  api: ApiClient,
  msisdn: string,
  box: string,
): Promise<PrepaidMonths | undefined> {
  try {
    const answer = api.getJson('/quibo/quibo/pre-purchase', { query: { msisdn, quibo: box } });
    return readPrepaidMonths(fieldsOf(await inTime(answer, PATIENCE_MS)).data);
  } catch (error) {
    debugLog('Nobody knows whether months were paid in advance', error);
    return undefined;
  }
}

function readPrepaidMonths(data: unknown): PrepaidMonths | undefined {
  if (!isRecord(data)) return undefined;
  const bundle = textOf(data.forfaitPreacheter);
  const nextStart = textOf(data.dateProchainDepot) ?? '';
  if (!bundle || textOf(data.nombreMoisPreachat) === '0' || nextStart === '-1') return undefined;
  return {
    bundle,
    monthsLeft: textOf(data.nombreMoisRestant) ?? '',
    nextStart,
    // The answer also holds the PIN of the box: that stays out.
    order: Object.fromEntries(ORDER.map((name) => [name, data[name] ?? null])),
  };
}
