import { useEffect, useState } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { configValue } from '../../backend/configValue';
import { trackScreen } from '../../backend/tracking';
import { attempt } from '../../core/attempt';
import { container } from '../../core/Container';
import { leavePage } from '../../core/navigation/navigation';
import type { PageProps, PageSpec } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { SegmentedTabs } from '../../widgets/choices/SegmentedTabs';
import { useNewDay } from '../../widgets/dates/useNewDay';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { HeaderButton } from '../../widgets/frames/HeaderButton';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { LoadedContent } from '../../widgets/sections/LoadedContent';
import { useEntry } from '../../widgets/stack/EntryContext';
import { PageView } from '../../widgets/stack/PageView';
import { useStore } from '../../widgets/useStore';
import { DayPlaces } from './DayPlaces';
import { LastTransactions } from './LastTransactions';
import { LastTransactionsStore } from './LastTransactionsStore';
import { shareTransactionStatement } from './shareTransactionStatement';
import { TransactionHistory } from './TransactionHistory';

type Segment = 'LAST_TRANSACTION' | 'RECURRENT';

interface LastTransactionPageProps extends PageProps {
  /** Shown beside the history. */
  recurrentPayments: PageSpec;
}

export function LastTransactionPage({ recurrentPayments, query }: LastTransactionPageProps) {
  const { handle } = useEntry();
  const hasRecurrent = configValue('ENABLE_PAYMENT_RECURRENT', 'boolean', false);
  const [segment, setSegment] = useState<Segment>(
    hasRecurrent && query.segment === 'RECURRENT' ? 'RECURRENT' : 'LAST_TRANSACTION',
  );
  const store = useStore(() => {
    const { ownNumber } = container.get(StoreData);
    return new LastTransactionsStore(new TransactionHistory(container.get(ApiClient)), ownNumber);
  });
  const isHistory = segment === 'LAST_TRANSACTION';
  const part = isHistory ? store.transactions : store.proof;
  const load = async () => {
    if (await store.load(part)) return;
    if (store.proof.value) setSegment('RECURRENT');
    else leavePage(handle);
  };
  useEffect(() => trackScreen('lastTransaction', 'LastTransactionPage'), []);
  useNewDay(() => attempt(() => store.renew()));
  useEffect(() => {
    if (!part.value) void load();
  }, [part]);
  const header = (
    <PageHeader
      title={translate('LAST_TRANSACTIONS_PAGE.TITLE')}
      actions={isHistory && !!store.shown.value?.length && <StatementButton store={store} />}
    />
  );
  return (
    <BasicPage header={header}>
      {hasRecurrent && (
        <SegmentedTabs
          label={translate('LAST_TRANSACTIONS_PAGE.TITLE')}
          segments={[
            { key: 'LAST_TRANSACTION', label: translate('LAST_TRANSACTIONS_PAGE.SEGMENT_LAST_TRANSACTION') },
            { key: 'RECURRENT', label: translate('LAST_TRANSACTIONS_PAGE.SEGMENT_RECURRENT') },
          ]}
          selectedKey={segment}
          onChange={setSegment}
        />
      )}
      {isHistory ? (
        <LastTransactions store={store} onRetry={load} />
      ) : (
        <LoadedContent loaded={store.proof} skeleton={<DayPlaces />} onRetry={load}>
          {() => <PageView spec={recurrentPayments} pageProps={{ params: {}, query: {} }} />}
        </LoadedContent>
      )}
    </BasicPage>
  );
}

function StatementButton({ store }: { store: LastTransactionsStore }) {
  return (
    <HeaderButton
      icon="file"
      label={translate('LAST_TRANSACTIONS_PAGE.STATEMENT')}
      onTap={() => void shareTransactionStatement(store.shown.value ?? [], store.msisdn)}
    />
  );
}
