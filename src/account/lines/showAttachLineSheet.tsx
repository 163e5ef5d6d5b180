import { container } from '../../core/Container';
import type { Layer } from '../../core/navigation/PageStack';
import { translate } from '../../core/translations/translate';
import { minutesAndSeconds } from '../../core/values/minutesAndSeconds';
import { AppTextField } from '../../widgets/fields/AppTextField';
import { configMask } from '../../widgets/fields/configMask';
import { msisdnMask } from '../../widgets/fields/msisdnMask';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { openPanel } from '../../widgets/sheets/openPanel';
import { PanelContent } from '../../widgets/sheets/PanelContent';
import { TextButton } from '../../widgets/sheets/TextButton';
import { useStore } from '../../widgets/useStore';
import { AttachLineStore } from './AttachLineStore';
import styles from './showAttachLineSheet.module.css';

/** Adds one more line to the customer's own. True when that is done. */
export async function showAttachLineSheet(): Promise<boolean> {
  const sheet = openPanel<boolean>((layer) => <AttachLineForm layer={layer} />, {
    label: translate('ACCOUNTPAGE.ATTACH_FORM_TITLE'),
  });
  return (await sheet.result) ?? false;
}

function AttachLineForm({ layer }: { layer: Layer<boolean> }) {
  const store = useStore(() => new AttachLineStore(container));
  const submit = async () => {
    if (await store.submit()) layer.close(true);
  };
  return (
    <PanelContent foot={<ActionButtonRow onContinue={submit} onQuit={() => layer.close()} />}>
      <div class={styles.form}>
        <h2>{translate('ACCOUNTPAGE.ATTACH_FORM_TITLE')}</h2>
        <AppTextField
          label={translate('ACCOUNTPAGE.ATTACH_FORM_LABEL_MSISDN')}
          value={store.number}
          onChange={() => store.changeNumber()}
          mask={msisdnMask(configMask('MSISDN_MASK', '00-00-00-00'))}
          error={store.isCodeSent.value ? undefined : store.problem.value}
          inputMode="tel"
          autoComplete="off"
        />
        {store.isCodeSent.value && <CodePart store={store} />}
      </div>
    </PanelContent>
  );
}

function CodePart({ store }: { store: AttachLineStore }) {
  const secondsLeft = store.codeExpiry.secondsLeft.value;
  return (
    <>
      <AppTextField
        label={translate('ACCOUNTPAGE.ATTACH_FORM_LABEL_OTP')}
        value={store.code}
        onChange={() => store.changeCode()}
        mask="0 0 0 0"
        error={store.problem.value}
        inputMode="numeric"
        autoComplete="one-time-code"
        autoFocus
      />
      {secondsLeft > 0 && (
        <p class={styles.expiry}>
          {translate('ACCOUNTPAGE.OTP_EXPIRATION')} {minutesAndSeconds(secondsLeft)}
        </p>
      )}
      <TextButton label={translate('ACCOUNTPAGE.RESEND_OTP')} onTap={() => store.sendCode()} />
    </>
  );
}
