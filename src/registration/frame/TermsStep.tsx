import type { Signal } from '@preact/signals';
import { configValue, isConfigKnown } from '../../backend/configValue';
import { fetchConfigs } from '../../backend/fetchRemoteConfig';
import { RemoteConfigService } from '../../backend/RemoteConfigService';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { HtmlText } from '../../widgets/dialogs/HtmlText';
import { ActionButton } from '../../widgets/sheets/ActionButton';
import styles from './TermsStep.module.css';

interface TermsStepProps {
  accepted: Signal<boolean>;
  /** What is still to come after this step. */
  note?: string;
}

/** The operator's terms, and the customer's yes to them: nobody can agree to what has not come. */
export function TermsStep({ accepted, note }: TermsStepProps) {
  const terms = configValue('SELF_CGU', 'text', '');
  const isKnown = isConfigKnown('SELF_CGU');
  return (
    <>
      <h2>{translate('SELF_SUBSCRIPTION.CHECK_CGU_LINK')}</h2>
      <div class={styles.terms}>
        {terms ? <HtmlText html={terms} /> : <p>{translate('CGU_DEFAULT_ERROR')}</p>}
        {!isKnown && <ActionButton label={translate('TRY_AGAIN')} onTap={loadTerms} />}
      </div>
      <label class={styles.consent} data-toast-tells>
        <input
          type="checkbox"
          disabled={!isKnown}
          checked={accepted.value}
          onChange={({ currentTarget }) => {
            accepted.value = currentTarget.checked;
          }}
        />
        {translate('SELF_SUBSCRIPTION.CHECK_CGU')}
      </label>
      {note && <p class={styles.note}>{note}</p>}
    </>
  );
}

async function loadTerms(): Promise<void> {
  await container.get(RemoteConfigService).keepEntries((await fetchConfigs(['SELF_CGU'])).values());
}
