import { container } from '../../core/Container';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { CardList } from '../../widgets/sections/CardList';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { callStatistics } from '../callStatistics';
import { exportRecords } from '../exportRecords';
import { NetworkInspectorStore, type RecordedRequest } from '../NetworkInspectorStore';
import { InspectorRow } from './InspectorRow';
import styles from './inspector.module.css';

/** Which hosts the app has talked to. These pages are for developers, so they speak English only. */
export function HostsPage() {
  const store = container.get(NetworkInspectorStore);
  const isRecording = store.isRecording.value;
  const hosts = store.hosts.value;
  const hint = isRecording
    ? 'Recording in progress'
    : 'Press on record button to start listening network calls';
  return (
    <BasicPage
      header={<PageHeader title="Network" />}
      bottom={
        <ActionButtonRow
          quitLabel="Export"
          onQuit={() => exportRecords(store)}
          continueLabel={isRecording ? 'Stop' : 'Record'}
          onContinue={() => store.record(!isRecording)}
        />
      }
    >
      {!hosts.length && <p class={styles.hint}>{hint}</p>}
      <CardList>
        {hosts.map((host) => (
          <InspectorRow key={host} title={host} path={[host]}>
            <Counts records={store.recordsOf(host)} />
          </InspectorRow>
        ))}
      </CardList>
    </BasicPage>
  );
}

function Counts({ records }: { records: readonly RecordedRequest[] }) {
  const { total, pending, success, failed } = callStatistics(records);
  return (
    <>
      <span>Total: {total}</span>
      <span>Pending: {pending}</span>
      <span data-state="SUCCESS">Succeed: {success}</span>
      <span data-state="FAILED">Failed: {failed}</span>
    </>
  );
}
