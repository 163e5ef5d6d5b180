import { useEffect } from 'preact/hooks';
import { configValue } from '../../../backend/configValue';
import { container } from '../../../core/Container';
import type { PageProps } from '../../../core/navigation/route';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { AmountChips } from '../../../widgets/choices/AmountChips';
import { ContactWrapper } from '../../../widgets/contacts/ContactWrapper';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { amountSuggestions } from '../../../widgets/format/amountSuggestions';
import { currencyLabel, formatMoney } from '../../../widgets/format/formatMoney';
import { moneyMask } from '../../../widgets/format/moneyInputFormatter';
import { AppScold } from '../../../widgets/frames/AppScold';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { useStore } from '../../../widgets/useStore';
import { HOME_NUMBERS } from '../money/numberPatterns';
import type { Receiver } from '../money/Receiver';
import { ReceiverCard } from '../money/ReceiverCard';
import styles from './BonusTransferPage.module.css';
import { BonusTransferStore } from './BonusTransferStore';
import { RECENT_BONUS_RECEIVERS, transferBonus } from './transferBonus';

const AMOUNTS = [500, 1000, 2000, 3000, 4000, 5000];
const AMOUNT_MASK = moneyMask();

/** Gives a part of the customer's bonus to another number. */
export function BonusTransferPage({ query }: PageProps) {
  const form = useStore(() => new BonusTransferStore(container.get(StoreData)));
  useEffect(() => {
    if (query.to) form.chooseReceiver({ msisdn: query.to, name: '' });
  }, [form]);

  const submit = () => {
    const transfer = form.readTransfer();
    return typeof transfer === 'string' ? showErrorToast(transfer) : transferBonus(transfer);
  };
  const receiver = form.receiver.value;
  return (
    <AppScold
      header={<PageHeader title={translate('BONUS_TRANSFER.TITLE')} />}
      bottom={
        receiver ? (
          <ActionButtonRow
            continueLabel={translate('BUY_FORFAIT_AND_DATA.SEND')}
            continueDisabled={!form.amount.value}
            onContinue={submit}
          />
        ) : (
          <ActionButtonRow
            continueDisabled={!form.number.value}
            onContinue={() => form.chooseReceiver({ msisdn: form.number.value, name: '' })}
          />
        )
      }
    >
      {receiver ? <AmountForm form={form} receiver={receiver} /> : <ReceiverForm form={form} />}
    </AppScold>
  );
}

function ReceiverForm({ form }: { form: BonusTransferStore }) {
  return (
    <div class={styles.picker}>
      <AppTextField
        label={translate('ENTER_PHONE_NUMBER')}
        value={form.number}
        onChange={() => {
          form.numberError.value = null;
        }}
        error={form.numberError.value}
        inputMode="tel"
        autoComplete="off"
        required
      />
      <div class={styles.people}>
        <ContactWrapper
          favoritesKey={RECENT_BONUS_RECEIVERS}
          numberPattern={configValue('LOCAL_MSISDN_REGEXP', 'text', HOME_NUMBERS)}
          searchText={form.number.value}
          onSelect={(contact) => form.chooseReceiver(contact)}
        />
      </div>
    </div>
  );
}

function AmountForm({ form, receiver }: { form: BonusTransferStore; receiver: Receiver }) {
  const { min, max } = form.limits;
  return (
    <div class={styles.form}>
      <ReceiverCard
        receiver={receiver}
        onClear={() => {
          form.receiver.value = undefined;
        }}
      />
      <AppTextField
        label={translate('BUY_FORFAIT_AND_DATA.VOICE_ENTER_AMOUNT')}
        value={form.amountText}
        mask={AMOUNT_MASK}
        suffix={currencyLabel()}
        inputMode="numeric"
        autoComplete="off"
        required
      />
      <p class={styles.limits}>
        {translate('BETWEEN')}{' '}
        <strong>
          {formatMoney(min)} - {formatMoney(max)}
        </strong>
      </p>
      <AmountChips
        label={translate('BUY_FORFAIT_AND_DATA.VOICE_ENTER_AMOUNT')}
        suggestions={amountSuggestions(AMOUNTS)}
        currentAmount={form.amount.value}
        onSelect={({ value }) => {
          form.amountText.value = String(value);
        }}
      />
    </div>
  );
}
