import type { Signal } from '@preact/signals';
import { useEffect } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { AppTextField } from '../../widgets/fields/AppTextField';
import { SelectField } from '../../widgets/fields/SelectField';
import { editAmount } from '../../widgets/format/amountInput';
import { FormPage } from '../../widgets/frames/FormPage';
import { ProblemNotice } from '../../widgets/sections/ProblemNotice';
import { useStore } from '../../widgets/useStore';
import { ForgottenPin, sumFault } from './ForgottenPin';

export function ForgetPinPage() {
  const store = useStore(() => new ForgottenPin(container.get(ApiClient), container.get(StoreData)));
  useEffect(() => {
    trackScreen('forgetPin', 'ForgetPinPage');
    void store.transactionTypes.load();
  }, [store]);
  return (
    <FormPage
      title={translate('SETTINGS.FORGET_CODE')}
      intro={translate('SETTINGS.FORGET_CODE_INTRO')}
      submitLabel={translate('VALIDATE')}
      maySubmit={store.maySubmit.value}
      onSubmit={() => store.submit()}
    >
      <AppTextField
        label={translate('SETTINGS.SAISIR_BIRTHDAY')}
        value={store.birthDateText}
        icon="calendar"
        onTap={() => store.pickBirthDateForPinReset()}
        readOnly
        required
      />
      <SumField label={translate('SETTINGS.SAISIR_MTN_ZMX')} value={store.balance} />
      <Transaction store={store} />
    </FormPage>
  );
}

function Transaction({ store }: { store: ForgottenPin }) {
  const { value: types, problem, isLoading, awaitsNetwork } = store.transactionTypes;
  if (problem && !isLoading) {
    return (
      <ProblemNotice
        problem={problem}
        onRetry={() => store.transactionTypes.load()}
        onlyOnTap={!awaitsNetwork}
      />
    );
  }
  return (
    <>
      <SelectField
        label={translate('SETTINGS.SAISIR_TYPE_TRANSACTION')}
        hint={translate('SETTINGS.CHOOSE')}
        options={(types ?? []).map(({ code, label }) => ({ value: code, label }))}
        value={store.transactionType.value?.code}
        onChange={(code) => store.chooseType(code)}
        required
      />
      {store.asksAmount.value && (
        <SumField label={translate('SETTINGS.AMOUNT_TYPE_TRANSACTION')} value={store.amount} />
      )}
    </>
  );
}

function SumField({ label, value }: { label: string; value: Signal<string> }) {
  return (
    <AppTextField
      label={label}
      value={value}
      error={sumFault(value.value)}
      icon="icon-nerio-choix-montant"
      mask={editAmount}
      inputMode="decimal"
      autoComplete="off"
      required
    />
  );
}
