import { useEffect, useRef } from 'preact/hooks';
import { configValue } from '../../../backend/configValue';
import { trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { leavePage } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { AmountChips } from '../../../widgets/choices/AmountChips';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { SelectField } from '../../../widgets/fields/SelectField';
import { SwitchRow } from '../../../widgets/fields/SwitchRow';
import { currencyLabel, formatMoney } from '../../../widgets/format/formatMoney';
import { moneyInputFormatter } from '../../../widgets/format/moneyInputFormatter';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { type ShowActionBar, useActionBar } from '../../../widgets/sheets/useActionBar';
import { useEntry } from '../../../widgets/stack/EntryContext';
import { useStore } from '../../../widgets/useStore';
import { type Limits, limitsText } from '../limitsText';
import { ReceiverCard } from '../receiver/ReceiverCard';
import { fundsChoices } from './fundsChoices';
import styles from './MobileMoneyTransferForm.module.css';
import { MobileMoneyTransferStore } from './MobileMoneyTransferStore';
import { ReceiverPicker } from './ReceiverPicker';
import { HOME_CURRENCY } from './TransferOrder';

const AMOUNT_MASK = moneyInputFormatter();
/** Keeps the place of a fee that is not known yet. */
const UNKNOWN = '–';

interface MoneyTransferFormProps {
  onBar: ShowActionBar;
  /** From a link that repeats a transfer. */
  routeTo?: string;
  routeAmount?: string;
}

export function MobileMoneyTransferForm({ onBar, routeTo, routeAmount }: MoneyTransferFormProps) {
  const { handle } = useEntry();
  const isChanging = useRef(false);
  const store = useStore(() => new MobileMoneyTransferStore(container, () => leavePage(handle)));
  useEffect(() => {
    trackScreen('mobileMoneyTransfer', 'MobileMoneyTransferPage');
    store.start(routeTo, routeAmount);
  }, [store]);
  useActionBar(onBar, {
    continueDisabled: store.continueDisabled.value,
    onContinue: () => store.submitMoneyTransfer(),
  });

  const receiver = store.receiver.confirmedReceiver.value;
  if (!receiver) return <ReceiverPicker receiver={store.receiver} takesFocus={isChanging.current} />;
  isChanging.current = false;
  const changeReceiver = () => {
    isChanging.current = true;
    store.clearReceiver();
  };
  return (
    <div class={styles.form}>
      <ReceiverCard receiver={receiver} onClear={changeReceiver} />
      <Amount store={store} />
      {receiver.road === 'abroad' && (
        <p class={styles.notice}>
          <AppIcon name="information" size={20} />
          {translate('TRANSFERT_PAGE.INTERNATIONAL_TRANSFERT')}
        </p>
      )}
      <Questions store={store} />
      <Fees store={store} />
    </div>
  );
}

function Amount({ store }: { store: MobileMoneyTransferStore }) {
  const { currencies, selectedCurrency } = store;
  const limits = store.limits.value;
  const isWrong = store.amountError.value;
  return (
    <div class={styles.amount}>
      <div class={styles.sum}>
        <AppTextField
          label={translate('ENTER_AMOUNT')}
          value={store.amountInput}
          error={isWrong ? wrongAmountText(limits) : undefined}
          suffix={selectedCurrency.value === HOME_CURRENCY ? currencyLabel() : selectedCurrency.value}
          mask={AMOUNT_MASK}
          inputMode="decimal"
          maxLength={configValue('ZMY_P2P_AMOUNT_LENGHT', 'integer', 7)}
          autoComplete="off"
          required
        />
        {currencies.value.length > 1 && (
          <SelectField
            label={translate('CURRENCY')}
            options={currencies.value.map((code) => ({ value: code, label: code }))}
            value={selectedCurrency.value}
            onChange={(code) => store.selectCurrency(code)}
            required
          />
        )}
      </div>
      {limits && !isWrong && <p class={styles.limits}>{limitsText(limits)}</p>}
      <AmountChips
        label={translate('ENTER_AMOUNT')}
        suggestions={store.suggestions.value}
        currentAmount={store.amountValue.value}
        onSelect={(suggestion) => store.selectSuggestion(suggestion)}
      />
    </div>
  );
}

function wrongAmountText(limits: Limits | undefined): string {
  return limits
    ? limitsText(limits, 'TRANSFERT_PAGE.PLEASE_CHOOSE_BETWEEN')
    : translate('TRANSFERT_PAGE.PLEASE_CHOOSE_VALID_AMOUNT');
}

function Questions({ store: { questions } }: { store: MobileMoneyTransferStore }) {
  return questions.asked.value.map((question) => (
    <SelectField
      key={question}
      label={translate(`TRANSFERT_PAGE.${question}`)}
      hint={translate('TRANSFERT_PAGE.CHOOSE')}
      options={fundsChoices(question)}
      value={questions.answers[question].value}
      onChange={(answer) => {
        questions.answers[question].value = answer;
      }}
      required={questions.required.value.includes(question)}
    />
  ));
}

/** Abroad the quote tells the fee, before the customer confirms. */
function Fees({ store }: { store: MobileMoneyTransferStore }) {
  const road = store.receiver.confirmedReceiver.value?.road;
  const fees = store.fees.value;
  if (road === 'abroad') return null;
  return (
    <div class={styles.fees}>
      <p class={styles.fee}>
        {translate('TRANSFERT_PAGE.TRANSFERT_FEES')}
        <strong>{fees ? formatMoney(fees.transferFee) : UNKNOWN}</strong>
      </p>
      {road === 'home' && (
        <SwitchRow
          label={translate('TRANSFERT_PAGE.WITHDRAW_FEES')}
          description={fees ? formatMoney(fees.operationFee) : UNKNOWN}
          isOn={store.withCharge.value}
          onChange={(isOn) => {
            store.withCharge.value = isOn;
          }}
        />
      )}
      {road === 'otherNetwork' && <p>{translate('TRANSFERT_PAGE.WITHCODE')}</p>}
    </div>
  );
}
