/*
 * Opens the last panel, where the customer takes a selfie and sends the whole registration. The
 * pictures and the verdict on the face belong to the shared SelfRegistration; the panel reads them
 * to choose between a hint, a new start and the sending. The camera button appears only when the
 * face check has been loaded, because takeSelfie does nothing without it.
 */
import { useEffect } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { IconActionButton } from '../../../widgets/sheets/IconActionButton';
import { openPanel } from '../../../widgets/sheets/openPanel';
import { PanelContent } from '../../../widgets/sheets/PanelContent';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { DownloadNote } from '../../frame/DownloadNote';
import { PictureTiles } from '../../pictures/PictureTiles';
import type { SelfRegistration } from '../SelfRegistration';
import styles from './showSelfieSheet.module.css';
import { STAYS_OPEN } from './staysOpen';

/** The selfie, and the sending of everything. A failed one leaves all as it is, for another try. */
export function showSelfieSheet(registration: SelfRegistration): void {
  const { selfies } = registration.form;
  openPanel(
    (layer) => {
      async function send(): Promise<void> {
        // The count comes first: hasFace keeps the verdict on an earlier selfie when the list is
        // cleared, so by itself it doesn't prove that there is a picture.
        if (!selfies.count) {
          showErrorToast(translate('SELF_SUBSCRIPTION.TAKE_SELFIE'));
        } else if (!registration.hasFace.peek()) {
          // A picture without a face must not wait in the list for the next opening. Closing leads
          // back to the signature sheet, from where the customer can come here again.
          selfies.clear();
          layer.close();
          showErrorToast(translate('SELF_SUBSCRIPTION.VALID_SELFIE'));
        } else if (await registration.submit()) {
          // Reached only when the back end has accepted the request. After a failure submit has
          // already shown its dialog, so nothing is left to do here, and the selfie and its time
          // stay the same for the next try.
          await registration.finish();
        }
      }
      // Drops the selfie only. The signature stays, as the sheet beneath is still open.
      const cancel = () => {
        selfies.clear();
        layer.close();
      };
      const actions = (
        <ActionButtonRow continueLabel={translate('VALIDATE')} onContinue={send} onQuit={cancel} />
      );
      return (
        <PanelContent foot={actions}>
          <Selfie registration={registration} />
        </PanelContent>
      );
    },
    { ...STAYS_OPEN, label: translate('SELF_SUBSCRIPTION.SELFIE') },
  );
}

function Selfie({ registration }: { registration: SelfRegistration }) {
  const { faceCheck, form } = registration;
  // SelfRegistration.start asks for this download as well, but only after its own waiting and the
  // PIN. The panel therefore asks once more, and start has to bear repeated calls.
  useEffect(() => void faceCheck.start(), [faceCheck]);
  return (
    <div class={styles.selfie}>
      <h2>{translate('SELF_SUBSCRIPTION.SELFIE')}</h2>
      <p>{translate('SELF_SUBSCRIPTION.SELFIE_HINT')}</p>
      <PictureTiles list={form.selfies} />
      {faceCheck.value ? (
        <IconActionButton
          icon="camera"
          label={translate('SELF_SUBSCRIPTION.TAKE_PICTURE')}
          onTap={() => registration.takeSelfie()}
        />
      ) : (
        <DownloadNote download={faceCheck} problem={translate('SELF_SUBSCRIPTION.NO_FACE_CHECK')} />
      )}
    </div>
  );
}
