/*
 * Shows the customer's last transactions and, where the configuration allows it, a second tab with
 * the recurrent payments. The page makes one store for itself and loads it on arrival; the list
 * gets that same store and the same load function for its retry. Loading can end with the page
 * being left, when no PIN was given.
 */
import { useEffect, useState } from 'preact/hooks';
import { ApiClient } from '../../../backend/ApiClient';
import { configValue } from '../../../backend/configValue';
import { trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { leavePage } from '../../../core/navigation/navigation';
import type { PageSpec } from '../../../core/navigation/route';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { SegmentedTabs } from '../../../widgets/choices/SegmentedTabs';
import { AppScold } from '../../../widgets/frames/AppScold';
import { HeaderButton } from '../../../widgets/frames/HeaderButton';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { useEntry } from '../../../widgets/stack/EntryContext';
import { PageView } from '../../../widgets/stack/PageView';
import { useStore } from '../../../widgets/useStore';
import { LastTransactions } from './LastTransactions';
import { LastTransactionsStore } from './LastTransactionsStore';
import { shareTransactionStatement } from './shareTransactionStatement';
import { TransactionHistory } from './TransactionHistory';

/**
 * These are also the keys of the tabs below, so the two must change together.
 */
type Segment = 'LAST_TRANSACTION' | 'RECURRENT';

interface LastTransactionPageProps {
  /** Shown beside the history. */
  recurrentPayments: PageSpec;
}

export function LastTransactionPage({ recurrentPayments }: LastTransactionPageProps) {
  const { handle } = useEntry();
  // The tabs alone change this. While ENABLE_PAYMENT_RECURRENT is off they are not drawn, and the
  // page stays on the history.
  const [segment, setSegment] = useState<Segment>('LAST_TRANSACTION');
  const store = useStore(() => {
    const { msisdn } = container.get(StoreData).data;
    return new LastTransactionsStore(new TransactionHistory(container.get(ApiClient)), String(msisdn));
  });
  // Serves both the first load and the retry. False means that no PIN was given, so the page
  // closes by its own handle. A failed request gives true instead, and the page stays to show the
  // store's problem.
  const load = async () => {
    if (!(await store.loadTransactions())) leavePage(handle);
  };
  // The empty list makes this run once for each visit, so switching tabs neither counts another
  // screen nor makes the page ask again.
  useEffect(() => {
    trackScreen('lastTransaction', 'LastTransactionPage');
    void load();
  }, []);
  const isHistory = segment === 'LAST_TRANSACTION';
  const header = (
    <PageHeader
      title={translate('LAST_TRANSACTIONS_PAGE.TITLE')}
      actions={isHistory && !!store.shown.value?.length && <StatementButton store={store} />}
    />
  );
  return (
    <AppScold header={header}>
      {configValue('ENABLE_PAYMENT_RECURRENT', 'boolean', false) && (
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
        <PageView spec={recurrentPayments} pageProps={{ params: {}, query: {} }} />
      )}
    </AppScold>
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
