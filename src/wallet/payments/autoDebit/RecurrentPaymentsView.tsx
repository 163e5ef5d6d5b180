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
import { MandateDetailSheet } from './MandateDetailSheet';
import { frequencyText, mandateAmount, mandateName } from './mandateTexts';
import { RecurrentPaymentsStore } from './RecurrentPaymentsStore';

/** The payments that go off by themselves; each can be looked at and stopped. */
export function RecurrentPaymentsView() {
  const repository = useStore(() => new AutoDebitRepository(container.get(ApiClient)));
  const store = useStore(() => new RecurrentPaymentsStore(repository));
  useEffect(() => void store.loadMandates(), [store]);
  const showDetails = (mandate: Mandate) =>
    showAppBottomSheet(
      <MandateDetailSheet mandate={mandate} repository={repository} onRevoked={store.loadMandates} />,
      {
        buttons: OneButton.CANCEL,
        cancelLabel: translate('CLOSE'),
        mayGoBack: () => true,
      },
    );
  return (
    <LoadedList
      isLoading={store.isLoading.value}
      problem={store.problem.value && <p>{store.problem.value}</p>}
      onRetry={store.loadMandates}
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
