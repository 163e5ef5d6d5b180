import { useEffect } from 'preact/hooks';
import { configValue } from '../../../backend/configValue';
import { container } from '../../../core/Container';
import type { PageProps } from '../../../core/navigation/route';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { AmountChips } from '../../../widgets/choices/AmountChips';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { currencyLabel } from '../../../widgets/format/formatMoney';
import { formatThousands, moneyMask } from '../../../widgets/format/moneyInputFormatter';
import { AppScold } from '../../../widgets/frames/AppScold';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { useStore } from '../../../widgets/useStore';
import { limitsText } from '../limitsText';
import { NumberPicker } from '../receiver/NumberPicker';
import { HOME_NUMBERS } from '../receiver/numberPatterns';
import type { Receiver } from '../receiver/Receiver';
import { ReceiverCard } from '../receiver/ReceiverCard';
import styles from './BonusTransferPage.module.css';
import { BonusTransferStore } from './BonusTransferStore';
import { RECENT_BONUS_RECEIVERS, runBonusTransfer } from './runBonusTransfer';

const AMOUNTS = [500, 1000, 2000, 3000, 4000, 5000].map((value) => ({
  label: `${formatThousands(String(value), '\u00a0')}\u00a0BWP`,
  value,
  key: String(value),
}));
const AMOUNT_MASK = moneyMask();

/** Gives a part of the customer's bonus to another number. */
export function BonusTransferPage({ query }: PageProps) {
  const form = useStore(() => new BonusTransferStore(container.get(StoreData)));
  useEffect(() => {
    if (query.to) form.chooseReceiver({ msisdn: query.to, name: '' });
  }, [form]);

  const submit = async () => {
    const transfer = form.readTransfer();
    if (typeof transfer === 'string') return void showErrorToast(transfer);
    // Nobody knows whether it has gone: it must not go again with one tap.
    if ((await runBonusTransfer(transfer)) === 'unknown') form.amountText.value = '';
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
      {receiver ? (
        <AmountForm form={form} receiver={receiver} />
      ) : (
        <NumberPicker
          typed={form.number}
          onType={() => {
            form.numberError.value = null;
          }}
          error={form.numberError.value}
          favoritesKey={RECENT_BONUS_RECEIVERS}
          numberPattern={configValue('LOCAL_MSISDN_REGEXP', 'text', HOME_NUMBERS)}
          onSelect={(contact) => form.chooseReceiver(contact)}
        />
      )}
    </AppScold>
  );
}

function AmountForm({ form, receiver }: { form: BonusTransferStore; receiver: Receiver }) {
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
      <p class={styles.limits}>{limitsText(form.limits)}</p>
      <AmountChips
        label={translate('BUY_FORFAIT_AND_DATA.VOICE_ENTER_AMOUNT')}
        suggestions={AMOUNTS}
        currentAmount={form.amount.value}
        onSelect={({ value }) => {
          form.amountText.value = String(value);
        }}
      />
    </div>
  );
}
