import { useSignal } from '@preact/signals';
import { translate } from '../../../core/translations/translate';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { NoticeLine } from '../../../widgets/sections/NoticeLine';
import { ActionButtonRow, OneButton } from '../../../widgets/sheets/ActionButtonRow';
import { openPanel } from '../../../widgets/sheets/openPanel';
import { PanelContent } from '../../../widgets/sheets/PanelContent';
import styles from '../askForNumber.module.css';
import type { ItineraryStore } from './ItineraryStore';

/** Takes the code that the customer reads out. After a wrong one, the agent has a new one sent. */
export function openOtpSheet(store: ItineraryStore, doubt: string | undefined): void {
  const title = translate('MARKETPLACE.DELIVERY_ITINERARY.OTP_TITLE');
  openPanel((layer) => <OtpForm title={title} doubt={doubt} store={store} onClose={() => layer.close()} />, {
    label: title,
  });
}

interface OtpFormProps {
  title: string;
  /** Why the customer may have got none. */
  doubt: string | undefined;
  store: ItineraryStore;
  onClose: () => void;
}

function OtpForm({ title, doubt, store, onClose }: OtpFormProps) {
  const otp = useSignal('');
  const validate = async () => {
    const verdict = await store.validateOtp(otp.peek());
    if (verdict === 'unknown') return;
    onClose();
    if (verdict === 'wrong') return;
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
      <div class={styles.form}>
        <h2>{title}</h2>
        <NoticeLine text={doubt} />
        <AppTextField
          label={translate('MARKETPLACE.DELIVERY_ITINERARY.ENTER_OTP')}
          value={otp}
          inputMode="numeric"
          autoComplete="off"
          autoFocus
        />
      </div>
    </PanelContent>
  );
}
