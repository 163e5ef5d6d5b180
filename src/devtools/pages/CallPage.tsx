import { container } from '../../core/Container';
import type { PageProps } from '../../core/navigation/route';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { clockTime } from '../clockTime';
import { NetworkInspectorStore } from '../NetworkInspectorStore';
import styles from './inspector.module.css';
import { pathOf } from './pathOf';

export function CallPage({ params }: PageProps) {
  const { records } = container.get(NetworkInspectorStore);
  const record = records.value.find(({ id }) => String(id) === params.call);
  if (!record) return null;
  const { method, url, state, statusCode, message, startedAt, endedAt } = record;
  return (
    <BasicPage header={<PageHeader title={pathOf(url)} />}>
      <div class={styles.call}>
        <p>{url}</p>
        <p>Method: {method}</p>
        <p>StartedAt: {clockTime(startedAt)}</p>
        <p>EndedAt: {clockTime(endedAt)}</p>
        <p data-state={state}>
          {state} {endedAt && statusCode}
        </p>
        <p>{message}</p>
      </div>
    </BasicPage>
  );
}
