import type { Signal } from '@preact/signals';
import { configValue } from '../../backend/configValue';
import { translate } from '../../core/translations/translate';
import { HtmlText } from '../../widgets/dialogs/HtmlText';
import styles from './TermsStep.module.css';

/** The operator's terms, and the customer's yes to them. */
export function TermsStep({ accepted }: { accepted: Signal<boolean> }) {
  const terms = configValue('SELF_CGU', 'text', '');
  return (
    <>
      <h2>{translate('SELF_SUBSCRIPTION.CHECK_CGU_LINK')}</h2>
      <div class={styles.terms}>
        {terms ? <HtmlText html={terms} /> : <p>{translate('CGU_DEFAULT_ERROR')}</p>}
      </div>
      <label class={styles.consent} data-toast-tells>
        <input
          type="checkbox"
          checked={accepted.value}
          onChange={({ currentTarget }) => {
            accepted.value = currentTarget.checked;
          }}
        />
        {translate('SELF_SUBSCRIPTION.CHECK_CGU')}
      </label>
    </>
  );
}
