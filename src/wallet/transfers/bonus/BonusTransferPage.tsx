import { useEffect } from 'preact/hooks';
import { configValue } from '../../../backend/configValue';
import { container } from '../../../core/Container';
import type { PageProps } from '../../../core/navigation/route';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { AmountField } from '../../../payment/amount/AmountField';
import { AppScold } from '../../../widgets/frames/AppScold';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { useStore } from '../../../widgets/useStore';
import { NumberPicker } from '../receiver/NumberPicker';
import { HOME_NUMBERS } from '../receiver/numberPatterns';
import type { Receiver } from '../receiver/Receiver';
import { ReceiverCard } from '../receiver/ReceiverCard';
import styles from './BonusTransferPage.module.css';
import { BonusTransferStore } from './BonusTransferStore';
import { RECENT_BONUS_RECEIVERS, runBonusTransfer } from './runBonusTransfer';

/** Gives a part of the customer's bonus to another number. */
export function BonusTransferPage({ query }: PageProps) {
  const form = useStore(() => new BonusTransferStore(container.get(StoreData)));
  useEffect(() => {
    if (query.to) form.chooseReceiver({ msisdn: query.to, name: '' });
  }, [form]);

  const submit = async () => {
    const transfer = form.takeTransfer();
    // Nobody knows whether it has gone: it must not go again with one tap.
    if (transfer && (await runBonusTransfer(transfer)) === 'unknown') form.amountEntry.clear();
  };
  const receiver = form.receiver.value;
  return (
    <AppScold
      header={<PageHeader title={translate('BONUS_TRANSFER.TITLE')} />}
      bottom={
        receiver ? (
          <ActionButtonRow
            continueLabel={translate('BUY_FORFAIT_AND_DATA.SEND')}
            continueDisabled={!form.amountEntry.isReady.value}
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
      <AmountField entry={form.amountEntry} label={translate('BUY_FORFAIT_AND_DATA.VOICE_ENTER_AMOUNT')} />
    </div>
  );
}
