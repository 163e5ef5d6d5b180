import { useSignal } from '@preact/signals';
import { container } from '../../core/Container';
import type { PageProps } from '../../core/navigation/route';
import { SelectField } from '../../widgets/fields/SelectField';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { CardList } from '../../widgets/sections/CardList';
import { callStatistics, durationOf, timeText } from '../callStatistics';
import { NetworkInspectorStore, type RecordedRequest } from '../NetworkInspectorStore';
import { InspectorRow } from './InspectorRow';
import styles from './inspector.module.css';
import { pathOf } from './pathOf';

const FILTERS = ['ALL', 'SUCCESS', 'FAILED'].map((value) => ({ value, label: value }));
const ORDERS = ['Highest Time', 'Lowest Time'].map((value) => ({ value, label: value }));

/** The calls to one host. */
export function HostPage({ params: { host = '' } }: PageProps) {
  const filter = useSignal('ALL');
  const order = useSignal<string | undefined>(undefined);
  const records = container.get(NetworkInspectorStore).recordsOf(host);
  const { total, success, failed, avgResponseTime } = callStatistics(records);
  const percent = (count: number) => `${Math.round((100 * count) / (total || 1))}%`;
  return (
    <BasicPage header={<PageHeader title={host} />}>
      <p class={styles.facts}>
        <span data-state="SUCCESS">Success: {percent(success)}</span>
        <span data-state="FAILED">Failed: {percent(failed)}</span>
        <span>Av: {timeText(avgResponseTime)}</span>
      </p>
      <div class={styles.choices}>
        <SelectField
          label="Filter by status"
          options={FILTERS}
          value={filter.value}
          onChange={(choice) => {
            filter.value = choice;
          }}
        />
        <SelectField
          label="Sort by duration"
          options={ORDERS}
          value={order.value}
          onChange={(choice) => {
            order.value = choice;
          }}
        />
      </div>
      <CardList>
        {arrange(records, filter.value, order.value).map((record) => (
          <InspectorRow
            key={record.id}
            title={`${record.method} ${pathOf(record.url)}`}
            path={[host, record.id]}
          >
            <span data-state={record.state}>Status {record.state}</span>
            {record.endedAt && <span>{timeText(durationOf(record))}</span>}
          </InspectorRow>
        ))}
      </CardList>
    </BasicPage>
  );
}

function arrange(
  records: readonly RecordedRequest[],
  filter: string,
  order: string | undefined,
): readonly RecordedRequest[] {
  const shown = records.filter(({ state }) => filter === 'ALL' || state === filter);
  const direction = order === 'Lowest Time' ? 1 : -1;
  return order ? shown.sort((one, other) => direction * (durationOf(one) - durationOf(other))) : shown;
}
