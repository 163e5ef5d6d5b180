import { translate } from '../../core/translations/translate';
import { SearchField } from '../../widgets/fields/SearchField';
import { LoadedList } from '../../widgets/sections/LoadedList';
import { DayList } from './DayList';
import { DayPlaces } from './DayPlaces';
import styles from './LastTransactions.module.css';
import { ALL_SERVICES, type LastTransactionsStore } from './LastTransactionsStore';
import { TransactionCard } from './TransactionCard';
import { serviceLabel } from './transactionTexts';

interface LastTransactionsProps {
  store: LastTransactionsStore;
  onRetry: () => Promise<void>;
}

export function LastTransactions({ store, onRetry }: LastTransactionsProps) {
  return (
    <div class={styles.history}>
      <SearchField label={translate('LAST_TRANSACTIONS_PAGE.LOOKING_FOR')} value={store.searchText} />
      <TransactionFilterBar store={store} />
      <LoadedList
        list={store.transactions}
        shown={store.shown.value}
        onRetry={onRetry}
        emptyText={translate('LAST_TRANSACTIONS_PAGE.NO_TRANSACTIONS')}
        skeleton={<DayPlaces />}
      >
        {(items) => (
          <DayList
            items={items}
            dateOf={({ date }) => date}
            draw={(item) => <TransactionCard item={item} />}
          />
        )}
      </LoadedList>
    </div>
  );
}

function TransactionFilterBar({ store }: { store: LastTransactionsStore }) {
  const { services, selectedService } = store;
  return (
    <fieldset class={styles.services} aria-label={translate('LAST_TRANSACTIONS_PAGE.SELECT_SERVICE')}>
      {[ALL_SERVICES, ...services.value].map((code) => (
        <button
          key={code}
          type="button"
          class={styles.service}
          aria-pressed={selectedService.value === code}
          onClick={() => {
            selectedService.value = code;
          }}
        >
          {serviceLabel(code)}
        </button>
      ))}
    </fieldset>
  );
}
