import type { Signal } from '@preact/signals';
import { subYears } from 'date-fns';
import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../../backend/ApiClient';
import { container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { serverNow } from '../../../core/serverTime';
import { translate } from '../../../core/translations/translate';
import { dateOf } from '../../../core/values/dateOf';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { formatDay } from '../../../widgets/dates/dateTexts';
import { showDatePicker } from '../../../widgets/dates/showDatePicker';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { PageScaffold } from '../../../widgets/frames/PageScaffold';
import { ListPlaces } from '../../../widgets/sections/ListPlaces';
import { LoadedContent } from '../../../widgets/sections/LoadedContent';
import { PlainMessage } from '../../../widgets/sections/PlainMessage';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { useStore } from '../../../widgets/useStore';
import type { AppConsumption } from './AppConsumption';
import styles from './AppConsumptionPage.module.css';
import { AppConsumptionStore } from './AppConsumptionStore';
import { AppTotalsSection } from './AppTotalsSection';
import { dataText, timeText } from './amountTexts';

/** Which applications have used the customer's data, and for how long they ran. */
export function AppConsumptionPage() {
  const store = useStore(() => new AppConsumptionStore(container.get(ApiClient)));
  useEffect(() => void store.search(), [store]);
  return (
    <PageScaffold
      header={<PageHeader title={translate('SUIVI_CONSO_PAGE.APPLICATIONS')} />}
      bottom={
        <ActionButtonRow
          continueLabel={translate('SUIVI_CONSO_PAGE.SEARCH')}
          onContinue={() => store.search()}
        />
      }
    >
      <section class={styles.days}>
        <p>{translate('SUIVI_CONSO_PAGE.DETAILED_PAGE_CHOOSE_DURATION')}</p>
        <DayField label="SUIVI_CONSO_PAGE.FIRST_DAY" day={store.start} />
        <DayField label="SUIVI_CONSO_PAGE.LAST_DAY" day={store.end} />
        {store.problem.value && (
          <p class={styles.problem} role="alert">
            {store.problem.value}
          </p>
        )}
      </section>
      <LoadedContent loaded={store.use} skeleton={<ListPlaces count={6} />} onRetry={() => store.search()}>
        {(use) => <Use use={use} />}
      </LoadedContent>
    </PageScaffold>
  );
}

function DayField({ label, day }: { label: string; day: Signal<string> }) {
  const choose = async () => {
    const today = new Date(serverNow());
    const range = { first: subYears(today, 1), last: today };
    const date = await showDatePicker({ ...range, title: translate(label), chosen: dateOf(day.value) });
    if (date) day.value = formatDay(date);
  };
  return <AppTextField label={translate(label)} value={day} icon="calendar" onTap={choose} readOnly />;
}

/** Says of which line and of which days it speaks, whatever stands in the fields by now. */
function Use({ use: { start, end, data, time } }: { use: AppConsumption }) {
  const LINE = spacedNumber(container.get(StoreData).ownNumber);
  const [START, END] = [formatDay(start), formatDay(end)];
  return (
    <>
      <p class={styles.about}>{translate('SUIVI_CONSO_PAGE.USE_OF', { params: { LINE, START, END } })}</p>
      {data.shares.length > 0 ? (
        <AppTotalsSection
          title={translate('SUIVI_CONSO_PAGE.DETAILED_PAGE_BY_APP_TOTAL_DATA')}
          totals={data}
          write={dataText}
        />
      ) : (
        <PlainMessage>{translate('SUIVI_CONSO_PAGE.NO_USE')}</PlainMessage>
      )}
      {time.shares.length > 0 && (
        <AppTotalsSection
          title={translate('SUIVI_CONSO_PAGE.DETAILED_PAGE_BY_APP_TOTAL_TIME')}
          totals={time}
          write={timeText}
        />
      )}
    </>
  );
}
