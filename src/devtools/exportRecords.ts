import { shareFiles } from '../platform/shareFiles';
import { formatDate } from '../widgets/dates/formatDate';
import { callStatistics, durationOf } from './callStatistics';
import { clockTime } from './clockTime';
import type { NetworkInspectorStore, RecordedRequest } from './NetworkInspectorStore';

/** Hands all that was recorded to somebody else. */
export async function exportRecords(store: NetworkInspectorStore): Promise<void> {
  const name = `tmp_network_state${formatDate(new Date(), 'yyyyMMddHHss')}.json`;
  const content = JSON.stringify(recordsAsJson(store), null, 2);
  await shareFiles([new File([content], name, { type: 'application/json' })]);
}

export function recordsAsJson(store: NetworkInspectorStore): object[] {
  return store.hosts.value.map((host) => {
    const records = store.recordsOf(host);
    const { pending: _stillOpen, ...stats } = callStatistics(records);
    return { name: host, stats, records: records.map(asJson) };
  });
}

function asJson(record: RecordedRequest): object {
  const { id, method, url, message, state, statusCode, startedAt, endedAt } = record;
  return {
    ref: `${method} ${id}`,
    url,
    message,
    status: state,
    statusCode,
    startedAt: clockTime(startedAt),
    endedAt: clockTime(endedAt),
    duration: durationOf(record),
  };
}
