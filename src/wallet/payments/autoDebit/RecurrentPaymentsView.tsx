import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../../backend/ApiClient';
import { Loaded } from '../../../backend/Loaded';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { DayList } from '../../../money/history/DayList';
import { DayPlaces } from '../../../money/history/DayPlaces';
import { HistoryRow } from '../../../money/history/HistoryRow';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { showAppBottomSheet } from '../../../widgets/sheets/showAppBottomSheet';
import { useStore } from '../../../widgets/useStore';
import { AutoDebitRepository } from './AutoDebitRepository';
import { explainFailure } from './explainFailure';
import type { Mandate } from './Mandate';
import { MandateDetailSheet } from './MandateDetailSheet';
import { mandateAmount, mandateName, mandateNote } from './mandateTexts';

/** The payments that go off by themselves; each can be looked at and stopped. */
export function RecurrentPaymentsView() {
  const mandates = useStore(
    () =>
      new Loaded(
        () => new AutoDebitRepository(container.get(ApiClient)).fetchMandates(),
        (error) => explainFailure(error, 'AUTO_DEBIT_PAGE.ERROR_WHILE_LOADING'),
      ),
  );
  useEffect(() => void mandates.load(), [mandates]);
  const showDetails = (mandate: Mandate) =>
    showAppBottomSheet(<MandateDetailSheet mandate={mandate} list={mandates} />, {
      buttons: 'back',
      cancelLabel: translate('CLOSE'),
      mayGoBack: () => true,
    });
  return (
    <LoadedList list={mandates} emptyText={translate('AUTO_DEBIT_PAGE.NO_MANDATES')} skeleton={<DayPlaces />}>
      {(items) => (
        <DayList
          items={items}
          dateOf={({ paymentDate }) => paymentDate}
          draw={(mandate) => (
            <HistoryRow
              icon="refresh"
              title={mandateName(mandate)}
              note={mandateNote(mandate)}
              amount={mandateAmount(mandate)}
              onTap={() => showDetails(mandate)}
            />
          )}
        />
      )}
    </LoadedList>
  );
}
