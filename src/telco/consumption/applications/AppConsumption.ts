import type { ApiClient } from '../../../backend/ApiClient';
import { type Fields, fieldsOf, numberOf, readRows, textOf } from '../../../core/values/fieldReaders';
import { formatDate } from '../../../widgets/dates/formatDate';

export interface TimeSpan {
  start: Date;
  end: Date;
}

/** What one application has used: kilobytes, or seconds. */
interface AppShare {
  application: string;
  amount: number;
}

export interface AppTotals {
  total: number;
  /** The largest first. */
  shares: readonly AppShare[];
}

/** How a line's data was shared out among the applications, and for how long each of them ran. */
export interface AppConsumption extends TimeSpan {
  data: AppTotals;
  time: AppTotals;
}

/** Local time without a zone: that is how the back end reads it. */
const WITHOUT_ZONE = "yyyy-MM-dd'T'HH:mm:ss.SSS";

export async function fetchAppConsumption(api: ApiClient, { start, end }: TimeSpan): Promise<AppConsumption> {
  const query = { startDate: formatDate(start, WITHOUT_ZONE), endDate: formatDate(end, WITHOUT_ZONE) };
  const answer = fieldsOf(await api.getJson('/details/account-state', { query }));
  const sessions = fieldsOf(answer.resultatSelunaFTPSession).tableSelunaFTPSessions;
  // The sums are made from them.
  if (!Array.isArray(sessions)) throw new TypeError('The answer lacks the sessions');
  const { consosTotal, listConsosParApp } = fieldsOf(answer.consosParApp);
  const { durationTotal, listDurationParApp } = fieldsOf(answer.durationParApp);
  return {
    start,
    end,
    data: readTotals(answer.totalDataConsumed ?? consosTotal, listConsosParApp, 'consos'),
    time: readTotals(durationTotal, listDurationParApp, 'tempsEcoule'),
  };
}

function readTotals(total: unknown, list: unknown, amountKey: string): AppTotals {
  const shares = readRows(list, (row) => readShare(row, amountKey)).sort((a, b) => b.amount - a.amount);
  const sum = shares.reduce((all, { amount }) => all + amount, 0);
  return { total: numberOf(total) ?? sum, shares };
}

function readShare(row: Fields, amountKey: string): AppShare | undefined {
  const [application, amount] = [textOf(row.application), numberOf(row[amountKey])];
  return application && amount !== undefined ? { application, amount } : undefined;
}
