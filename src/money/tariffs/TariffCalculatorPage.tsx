import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { AppTextField } from '../../widgets/fields/AppTextField';
import { SelectField } from '../../widgets/fields/SelectField';
import { amountFault, editAmount } from '../../widgets/format/amountInput';
import { currencySide, formatMoney } from '../../widgets/format/formatMoney';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { ListPlaces } from '../../widgets/sections/ListPlaces';
import { ProblemNotice } from '../../widgets/sections/ProblemNotice';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { useStore } from '../../widgets/useStore';
import styles from './TariffCalculatorPage.module.css';
import { type PricedRange, TariffCalculatorStore } from './TariffCalculatorStore';
import { TariffService } from './TariffService';

/** What an operation costs, before anybody makes it. */
export function TariffCalculatorPage() {
  const store = useStore(() => new TariffCalculatorStore(container.get(TariffService)));
  useEffect(() => {
    trackScreen('zmyPricing', 'ZmyPricingPage');
    void store.load();
  }, [store]);
  return (
    <BasicPage
      header={<PageHeader title={translate('TARIF_CALCULATOR_PAGE.TITLE')} />}
      bottom={<ActionButtonRow buttons="back" />}
    >
      <Content store={store} />
    </BasicPage>
  );
}

function Content({ store }: { store: TariffCalculatorStore }) {
  if (store.tariffs.value.length) return <Calculator store={store} />;
  if (store.isLoading.value) return <ListPlaces />;
  return (
    <ProblemNotice problem={translate('TARIF_CALCULATOR_PAGE.NO_TARIFFS')} onRetry={() => store.load()} />
  );
}

function Calculator({ store }: { store: TariffCalculatorStore }) {
  return (
    <div class={styles.form}>
      <SelectField
        label={translate('TARIF_CALCULATOR_PAGE.CHOISE_SERVICE')}
        hint={translate('TARIF_CALCULATOR_PAGE.CHOOSE')}
        options={store.tariffs.value.map(({ code, label }) => ({ value: code, label }))}
        value={store.selectedCode.value}
        onChange={(code) => {
          store.selectedCode.value = code;
        }}
        required
      />
      <AppTextField
        label={translate('ENTER_AMOUNT')}
        value={store.amountText}
        error={amountFault(store.amountText.value)}
        icon="icon-nerio-choix-montant"
        {...currencySide()}
        mask={editAmount}
        inputMode="decimal"
        required
      />
      {store.results.value.length > 0 && <PriceTable ranges={store.results.value} />}
      {store.hasNoPrice.value && <p class={styles.notice}>{translate('TARIF_CALCULATOR_PAGE.NO_PRICE')}</p>}
    </div>
  );
}

function PriceTable({ ranges }: { ranges: readonly PricedRange[] }) {
  return (
    <table class={styles.prices}>
      <thead>
        <tr>
          <th>{translate('TARIF_CALCULATOR_PAGE.SERVICES')}</th>
          <th>{translate('TARIF_CALCULATOR_PAGE.PALIERS')}</th>
          <th>{translate('TARIF_CALCULATOR_PAGE.TARIF')}</th>
        </tr>
      </thead>
      <tbody>
        {ranges.map(({ service, from, to, feesValue }) => (
          <tr key={service}>
            <td>{serviceName(service)}</td>
            <td>{`${formatMoney(from)}\u00a0– ${formatMoney(to)}`}</td>
            <td>{typeof feesValue === 'number' ? formatMoney(feesValue) : (feesValue ?? '–')}</td>
          </tr>
        ))}
      </tbody>
    </table>
  );
}

/** The services abroad are named by their country. */
function serviceName(service: string): string {
  const country = translate(`COUNTRIES.${service}`, { fallbackKey: service });
  return translate(`TARIF_CALCULATOR_PAGE.SERVICE.${service}`, { fallbackKey: country });
}
