import { signal } from '@preact/signals';
import { useState } from 'preact/hooks';
import { ApiClient } from '../../../backend/ApiClient';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { type FibreInfo, fetchFibreInfo } from './FibreInfo';
import { FibreInfoCard } from './FibreInfoCard';
import { lookUp } from './lookUp';
import styles from './ResidentialConsumption.module.css';

/** Until when a fibre line is paid, by the login of its owner. */
export function FibreInfoPage() {
  const [login] = useState(() => signal(''));
  const [fibre, setFibre] = useState<FibreInfo>();
  const search = async () => {
    // Keyboards add a blank to what they propose.
    const found = await lookUp(() => fetchFibreInfo(container.get(ApiClient), login.peek().trim()));
    if (found) setFibre(found);
  };
  return (
    <BasicPage
      header={<PageHeader title={translate('SERVICES_NAME.FO_SUIVI_CONSO')} />}
      bottom={
        <ActionButtonRow
          continueLabel={translate('SUIVI_CONSO_PAGE.SEARCH')}
          continueDisabled={login.value.trim() === ''}
          onContinue={search}
        />
      }
    >
      <div class={styles.page}>
        <AppTextField
          label={translate('SUIVI_CONSO_PAGE.ENTER_FO_LOGIN')}
          value={login}
          onChange={() => setFibre(undefined)}
          autoComplete="off"
          required
        />
        {fibre && (
          <FibreInfoCard fibre={fibre} paymentPage="/zmy/payments/corvane-products/fo/subscription" />
        )}
      </div>
    </BasicPage>
  );
}
