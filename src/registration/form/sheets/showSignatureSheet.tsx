/*
 * Asks for a signature once the steps are complete, then opens the selfie sheet on top. The
 * drawing is kept in the signature signal of SelfRegistration, where submit reads it when
 * everything is sent.
 */
import { translate } from '../../../core/translations/translate';
import { SignatureBox } from '../../../widgets/fields/SignatureBox';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { openPanel } from '../../../widgets/sheets/openPanel';
import { PanelContent } from '../../../widgets/sheets/PanelContent';
import { showToast } from '../../../widgets/toasts/showToast';
import type { SelfRegistration } from '../SelfRegistration';
import { showSelfieSheet } from './showSelfieSheet';
import { STAYS_OPEN } from './staysOpen';

/** The last step but one: it stays open beneath the selfie until everything has been sent. */
export function showSignatureSheet(registration: SelfRegistration): void {
  const { signature } = registration;
  // The box below is given no earlier drawing. An old one left in the signal would pass the check
  // in goOn although the customer has not signed this time.
  signature.value = '';
  openPanel(
    (layer) => {
      const goOn = () => {
        // This panel isn't closed here, so whoever cancels the selfie comes back to it and can go
        // on without signing again.
        if (signature.peek()) showSelfieSheet(registration);
        else showToast(translate('SELF_SUBSCRIPTION.SIGN_PLEASE'));
      };
      const actions = (
        <ActionButtonRow
          continueLabel={translate('VALIDATE')}
          onContinue={goOn}
          onQuit={() => layer.close()}
        />
      );
      return (
        <PanelContent foot={actions}>
          <SignatureBox
            label={translate('SELF_SUBSCRIPTION.SIGNATURE')}
            onChange={(drawing) => {
              signature.value = drawing;
            }}
          />
        </PanelContent>
      );
    },
    { ...STAYS_OPEN, label: translate('SELF_SUBSCRIPTION.SIGNATURE') },
  );
}
