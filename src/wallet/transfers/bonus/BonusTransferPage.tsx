import { useEffect } from 'preact/hooks';
import { container } from '../../../core/Container';
import type { PageProps } from '../../../core/navigation/route';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { AmountField } from '../../../payment/amount/AmountField';
import { ReceiverStep } from '../../../payment/receiver/ReceiverStep';
import { useLinkedOrder } from '../../../payment/useLinkedOrder';
import { AppScold } from '../../../widgets/frames/AppScold';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { useStore } from '../../../widgets/useStore';
import { BonusTransferStore } from './BonusTransferStore';
import { runBonusTransfer } from './runBonusTransfer';

/** Gives a part of the customer's bonus to another number. */
export function BonusTransferPage({ query }: PageProps) {
  const form = useStore(() => new BonusTransferStore(container.get(StoreData)));
  const { receiverChoice, amountEntry } = form;
  const takeOrder = useLinkedOrder(query);
  useEffect(() => {
    const { to } = takeOrder();
    if (to) void receiverChoice.choose({ msisdn: to });
  }, [form]);

  const submit = async () => {
    const transfer = form.takeTransfer();
    const end = transfer && (await runBonusTransfer(transfer));
    // What has gone, or may have, must not go again with one tap.
    if (end === 'sent' || end === 'unknown') form.clear();
  };
  return (
    <AppScold
      header={<PageHeader title={translate('BONUS_TRANSFER.TITLE')} />}
      bottom={
        receiverChoice.receiver.value ? (
          <ActionButtonRow
            continueLabel={translate('BUY_FORFAIT_AND_DATA.SEND')}
            continueDisabled={!amountEntry.isReady.value}
            onContinue={submit}
          />
        ) : (
          <ActionButtonRow
            continueDisabled={!receiverChoice.isNumberTyped.value}
            onContinue={() => receiverChoice.chooseTyped()}
          />
        )
      }
    >
      <ReceiverStep choice={receiverChoice} onChange={() => form.clear()}>
        {() => (
          <AmountField entry={amountEntry} label={translate('BUY_FORFAIT_AND_DATA.VOICE_ENTER_AMOUNT')} />
        )}
      </ReceiverStep>
    </AppScold>
  );
}
