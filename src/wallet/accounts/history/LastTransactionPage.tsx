import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../../backend/ApiClient';
import { trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { AppScold } from '../../../widgets/frames/AppScold';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { useEntry } from '../../../widgets/stack/EntryContext';
import { useStore } from '../../../widgets/useStore';
import { dayLabel } from './dayLabel';
import styles from './LastTransactionPage.module.css';
import { ALL_SERVICES, LastTransactionsStore } from './LastTransactionsStore';
import { LoadedList } from './LoadedList';
import { TransactionCard } from './TransactionCard';
import { TransactionHistory } from './TransactionHistory';
import { serviceLabel } from './transactionTexts';

export function LastTransactionPage() {
  const { handle } = useEntry();
  const store = useStore(() => {
    const { msisdn } = container.get(StoreData).data;
    return new LastTransactionsStore(new TransactionHistory(container.get(ApiClient)), String(msisdn));
  });
  const load = async () => {
    if (!(await store.load())) handle.close();
  };
  useEffect(() => {
    trackScreen('lastTransaction', 'LastTransactionPage');
    void load();
  }, []);
  return (
    <AppScold header={<PageHeader title={translate('LAST_TRANSACTIONS_PAGE.TITLE')} />}>
      <AppTextField
        label={translate('LAST_TRANSACTIONS_PAGE.LOOKING_FOR')}
        value={store.searchText}
        icon="search"
        inputMode="search"
      />
      <ServiceFilter store={store} />
      <Transactions store={store} onRetry={load} />
    </AppScold>
  );
}

function ServiceFilter({ store }: { store: LastTransactionsStore }) {
  const { services, service } = store;
  if (!services.value.length) return null;
  return (
    <fieldset class={styles.services} aria-label={translate('LAST_TRANSACTIONS_PAGE.SELECT_SERVICE')}>
      {[ALL_SERVICES, ...services.value].map((code) => (
        <button
          key={code}
          type="button"
          class={styles.service}
          aria-pressed={service.value === code}
          onClick={() => {
            service.value = code;
          }}
        >
          {serviceLabel(code)}
        </button>
      ))}
    </fieldset>
  );
}

function Transactions({ store, onRetry }: { store: LastTransactionsStore; onRetry: () => Promise<void> }) {
  const days = store.days.value;
  return (
    <LoadedList
      isLoading={store.isLoading.value}
      problem={store.problem.value && <p>{store.problem.value}</p>}
      onRetry={onRetry}
      isEmpty={!days.length}
      emptyText={translate('LAST_TRANSACTIONS_PAGE.NO_TRANSACTIONS')}
    >
      {days.map(({ date, items }) => (
        <section key={date.getTime()}>
          <h2 class={styles.day}>{dayLabel(date)}</h2>
          <ul class={styles.list}>
            {items.map((item) => (
              <li key={item.transactionId}>
                <TransactionCard item={item} />
              </li>
            ))}
          </ul>
        </section>
      ))}
    </LoadedList>
  );
}
