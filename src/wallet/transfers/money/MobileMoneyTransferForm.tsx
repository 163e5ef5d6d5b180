/*
 * Draws the form for sending money to a phone number and leaves the state and the decisions to one
 * MobileMoneyTransferStore. The receiver step hands a road to its content, and that road decides
 * whether fees, the notice for abroad and the withdrawal switch appear. The parts read the store's
 * signals while rendering and write the customer's choices straight back to it. Sending starts
 * from the action bar, not from anything drawn here.
 */
import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { leavePage } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { AmountField } from '../../../payment/amount/AmountField';
import { ReceiverStep } from '../../../payment/receiver/ReceiverStep';
import { SelectField } from '../../../widgets/fields/SelectField';
import { SwitchRow } from '../../../widgets/fields/SwitchRow';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { NoticeLine } from '../../../widgets/sections/NoticeLine';
import { type ShowActionBar, useActionBar } from '../../../widgets/sheets/useActionBar';
import { useEntry } from '../../../widgets/stack/EntryContext';
import { useStore } from '../../../widgets/useStore';
import type { Road } from './checkReceiver';
import { FundsField } from './FundsField';
import styles from './MobileMoneyTransferForm.module.css';
import { MobileMoneyTransferStore } from './MobileMoneyTransferStore';
import { WITHDRAWAL_NOT_INCLUDED } from './transferPayment';

/** Keeps the place of a fee that is not known yet. */
const UNKNOWN = '–';

interface MoneyTransferFormProps {
  onBar: ShowActionBar;
  /** What a link asks to begin with. */
  takeOrder: () => { to?: string; amount?: string };
}

export function MobileMoneyTransferForm({ onBar, takeOrder }: MoneyTransferFormProps) {
  const { handle } = useEntry();
  // The store gets leaving as a callback bound to this entry's handle, so it can close the page
  // without knowing about navigation.
  const store = useStore(() => new MobileMoneyTransferStore(container, () => leavePage(handle)));
  useEffect(() => {
    trackScreen('mobileMoneyTransfer', 'MobileMoneyTransferPage');
    // Runs in an effect, so the link's order is taken after rendering and not again on later
    // renders, unless the store is another one.
    store.start(takeOrder());
  }, [store]);
  useActionBar(onBar, {
    continueDisabled: store.continueDisabled.value,
    // The same button serves two steps: without an accepted receiver it takes the typed number,
    // and only a later tap sends money.
    onContinue: () => store.submitMoneyTransfer(),
  });
  return (
    <ReceiverStep choice={store.receiverChoice} onChange={() => store.clearReceiver()}>
      {({ road }) => (
        <>
          <Amount store={store} />
          {road === 'abroad' && <NoticeLine text={translate('TRANSFERT_PAGE.INTERNATIONAL_TRANSFERT')} />}
          {store.questions.areKnown.value && <Questions store={store} />}
          {store.questions.areKnown.value && road !== 'abroad' && <Fees store={store} road={road} />}
        </>
      )}
    </ReceiverStep>
  );
}

function Amount({ store }: { store: MobileMoneyTransferStore }) {
  const { amountEntry, currencies, selectedCurrency } = store;
  // At home there is one currency and so no choice. Abroad a corridor with GHS gives BWP and GHS,
  // and the field appears.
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
  // The answer goes down as a signal, not as its value, so the field can write to it and
  // clearReceiver can empty it.
  return questions.asked.value.map((question) => (
    <FundsField
      key={question}
      question={question}
      answer={questions.answers[question]}
      required={questions.required.value.includes(question)}
    />
  ));
}

/** Abroad the quote tells them, before the customer confirms. */
function Fees({ store: { price }, road }: { store: MobileMoneyTransferStore; road: Road }) {
  // With a transfer fee of 5 and no operation fee the switch is hidden, unless it is already on.
  // With neither known it stays, showing the dash.
  const { transferFee, operationFee } = price.fees.value;
  // A fee of 0 is a known fee and is shown as money; only undefined becomes the dash.
  const feeText = (fee: number | undefined) => (fee === undefined ? UNKNOWN : formatMoney(fee));
  // As long as both are unknown, they may still be on their way.
  const isChargeUnknown = operationFee === undefined && transferFee !== undefined;
  const wantsCharge = price.withCharge.value;
  return (
    <div class={styles.fees}>
      <p class={styles.fee}>
        {translate('TRANSFERT_PAGE.TRANSFERT_FEES')}
        <strong>{feeText(transferFee)}</strong>
      </p>
      {/* Nobody can choose to pay a fee that is unknown. Whoever has done so learns that it isn't paid. */}
      {road === 'home' && (wantsCharge || !isChargeUnknown) && (
        <SwitchRow
          label={translate('TRANSFERT_PAGE.WITHDRAW_FEES')}
          description={isChargeUnknown ? translate(WITHDRAWAL_NOT_INCLUDED) : feeText(operationFee)}
          isOn={wantsCharge}
          onChange={(isOn) => {
            // The choice lives in the store and not in the switch, because clearReceiver has to
            // turn it off for the next receiver.
            price.withCharge.value = isOn;
          }}
        />
      )}
    </div>
  );
}
