import { useEffect, useRef } from 'preact/hooks';
import { trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { leavePage } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { AmountField } from '../../../payment/amount/AmountField';
import { SelectField } from '../../../widgets/fields/SelectField';
import { SwitchRow } from '../../../widgets/fields/SwitchRow';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { type ShowActionBar, useActionBar } from '../../../widgets/sheets/useActionBar';
import { useEntry } from '../../../widgets/stack/EntryContext';
import { useStore } from '../../../widgets/useStore';
import { ReceiverCard } from '../receiver/ReceiverCard';
import { fundsChoices } from './fundsChoices';
import styles from './MobileMoneyTransferForm.module.css';
import { MobileMoneyTransferStore } from './MobileMoneyTransferStore';
import { ReceiverPicker } from './ReceiverPicker';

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
  const { amountEntry, currencies, selectedCurrency } = store;
  return (
    <AmountField entry={amountEntry}>
      {currencies.value.length > 1 && (
        <SelectField
          label={translate('CURRENCY')}
          options={currencies.value.map((code) => ({ value: code, label: code }))}
          value={selectedCurrency.value}
          onChange={(code) => store.selectCurrency(code)}
          required
        />
      )}
    </AmountField>
  );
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
