import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../../backend/ApiClient';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { OneButton } from '../../../widgets/sheets/ActionButtonRow';
import { showAppBottomSheet } from '../../../widgets/sheets/showAppBottomSheet';
import { useStore } from '../../../widgets/useStore';
import { DayList } from '../../accounts/history/DayList';
import { HistoryRow } from '../../accounts/history/HistoryRow';
import { AutoDebitRepository } from './AutoDebitRepository';
import type { Mandate } from './Mandate';
import { MandateDetails } from './MandateDetails';
import { frequencyText, mandateAmount, mandateName } from './mandateTexts';
import { RecurrentPaymentsStore } from './RecurrentPaymentsStore';

/** The payments that go off by themselves; each can be looked at and stopped. */
export function RecurrentPayments() {
  const repository = useStore(() => new AutoDebitRepository(container.get(ApiClient)));
  const store = useStore(() => new RecurrentPaymentsStore(repository));
  useEffect(() => void store.load(), [store]);
  const showDetails = (mandate: Mandate) =>
    showAppBottomSheet(<MandateDetails mandate={mandate} repository={repository} onRevoked={store.load} />, {
      buttons: OneButton.CANCEL,
      cancelLabel: translate('CLOSE'),
    });
  return (
    <LoadedList
      isLoading={store.isLoading.value}
      problem={store.problem.value && <p>{store.problem.value}</p>}
      onRetry={store.load}
      isEmpty={!store.days.value.length}
      emptyText={translate('AUTO_DEBIT_PAGE.NO_MANDATES')}
    >
      <DayList
        days={store.days.value}
        draw={(mandate) => (
          <HistoryRow
            icon="refresh"
            title={mandateName(mandate)}
            note={frequencyText(mandate)}
            amount={mandateAmount(mandate)}
            onTap={() => showDetails(mandate)}
          />
        )}
      />
    </LoadedList>
  );
}
