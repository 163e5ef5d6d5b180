import { useSignal } from '@preact/signals';
import { translate } from '../../../core/translations/translate';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { ActionButtonRow, OneButton } from '../../../widgets/sheets/ActionButtonRow';
import { openPanel } from '../../../widgets/sheets/openPanel';
import { PanelContent } from '../../../widgets/sheets/PanelContent';
import styles from './DeliveryDetailsCard.module.css';
import type { ItineraryStore } from './ItineraryStore';

/** Takes the code that the customer reads out. After a wrong one, the agent has a new one sent. */
export function openOtpSheet(store: ItineraryStore): void {
  const title = translate('MARKETPLACE.DELIVERY_ITINERARY.OTP_TITLE');
  openPanel((layer) => <OtpForm title={title} store={store} onClose={() => layer.close()} />, {
    label: title,
  });
}

interface OtpFormProps {
  title: string;
  store: ItineraryStore;
  onClose: () => void;
}

function OtpForm({ title, store, onClose }: OtpFormProps) {
  const otp = useSignal('');
  const validate = async () => {
    const verdict = await store.validateOtp(otp.peek());
    if (verdict === 'unknown') return;
    onClose();
    if (verdict === 'wrong') {
      await showErrorDialog(translate('MARKETPLACE.DELIVERY_ITINERARY.ERROR_WHILE_INVALID_OTP'));
      return;
    }
    store.clear();
    await showSuccessDialog(translate('MARKETPLACE.DELIVERY_ITINERARY.DELIVERY_SUCCESSFULL'), {
      buttons: OneButton.CANCEL,
    });
  };
  const buttons = (
    <ActionButtonRow
      quitLabel={translate('CLOSE')}
      onQuit={onClose}
      continueLabel={translate('VALIDATE')}
      continueDisabled={!otp.value}
      onContinue={validate}
    />
  );
  return (
    <PanelContent foot={buttons}>
      <h2 class={styles.title}>{title}</h2>
      <AppTextField
        label={translate('MARKETPLACE.DELIVERY_ITINERARY.ENTER_OTP')}
        value={otp}
        inputMode="numeric"
        autoComplete="off"
        autoFocus
      />
    </PanelContent>
  );
}
