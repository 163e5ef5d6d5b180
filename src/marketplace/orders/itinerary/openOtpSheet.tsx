import { useSignal } from '@preact/signals';
import { translate } from '../../../core/translations/translate';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { NoticeLine } from '../../../widgets/sections/NoticeLine';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { openPanel } from '../../../widgets/sheets/openPanel';
import { PanelContent } from '../../../widgets/sheets/PanelContent';
import styles from '../askForNumber.module.css';
import type { Handover } from './Handover';

/** Takes the code that the customer reads out. After a wrong one, the agent has a new one sent. */
export function openOtpSheet(form: Omit<OtpFormProps, 'onClose'>): void {
  openPanel((layer) => <OtpForm {...form} onClose={() => layer.close()} />, {
    label: translate('MARKETPLACE.DELIVERY_ITINERARY.OTP_TITLE'),
  });
}

interface OtpFormProps {
  handover: Handover;
  /** Why the customer may have got none. */
  doubt: string | undefined;
  onDelivered: () => void;
  onClose: () => void;
}

function OtpForm({ handover, doubt, onDelivered, onClose }: OtpFormProps) {
  const otp = useSignal('');
  const validate = async () => {
    const verdict = await handover.validateOtp(otp.peek());
    if (verdict === 'unknown') return;
    onClose();
    if (verdict === 'wrong') return;
    onDelivered();
    await showSuccessDialog(translate('MARKETPLACE.DELIVERY_ITINERARY.DELIVERY_SUCCESSFULL'), {
      buttons: 'back',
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
        <h2>{translate('MARKETPLACE.DELIVERY_ITINERARY.OTP_TITLE')}</h2>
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
