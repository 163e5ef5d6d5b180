import { useEffect, useState } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { ZmyAccount } from '../../session/moneyAccount/ZmyAccount';
import { SelectField } from '../../widgets/fields/SelectField';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { FormPage } from '../../widgets/frames/FormPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { PlainMessage } from '../../widgets/sections/PlainMessage';
import { ProblemNotice } from '../../widgets/sections/ProblemNotice';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { useStore } from '../../widgets/useStore';
import { checkInscription } from './checkInscription';
import type { Question } from './IdentityQuestions';
import { Unblocking } from './Unblocking';
import styles from './UnblockingAccountPage.module.css';

/** The operator's own texts have the two names the other way round. */
const LABELS: Record<Question, string> = {
  firstName: 'UNBLOCKING_ACCOUNT.LASTNAME',
  lastName: 'UNBLOCKING_ACCOUNT.FIRSTNAME',
  birthDate: 'UNBLOCKING_ACCOUNT.BIRTHDATE',
  birthPlace: 'UNBLOCKING_ACCOUNT.BIRTHPLACE',
};

const DOCUMENTS = [
  ['CNI', 'ACCOUNT.CARD.CNI'],
  ['PASSEPORT', 'ACCOUNT.CARD.PASSPORT'],
] as const;

interface UnblockingAccountPageProps {
  /** The questions come once the customer has a document at hand, which has the answers. */
  asksDocument?: boolean;
}

export function UnblockingAccountPage({ asksDocument = false }: UnblockingAccountPageProps) {
  const [document, setDocument] = useState<string>();
  const store = useStore(
    () => new Unblocking(container.get(ApiClient), container.get(StoreData), container.get(ZmyAccount)),
  );
  useEffect(() => {
    trackScreen('unblockingAccount', 'UnblockingAccountPage');
    void store.unbarClientInfo();
    void checkInscription();
  }, [store]);
  const { choices, answers, asked } = store.questions;
  if (store.isOpen.value) {
    return (
      <BasicPage
        header={<PageHeader title={translate('UNBLOCKING_ACCOUNT.TITLE')} />}
        bottom={<ActionButtonRow buttons="back" />}
      >
        <PlainMessage>{translate('UNBLOCKING_ACCOUNT.IS_OPEN')}</PlainMessage>
      </BasicPage>
    );
  }
  return (
    <FormPage
      title={translate('UNBLOCKING_ACCOUNT.TITLE')}
      intro={store.problem.value ? undefined : translate('UNBLOCKING_ACCOUNT.INTRO')}
      maySubmit={store.maySubmit.value}
      onSubmit={() => store.unbarClient()}
    >
      {asksDocument && asked.value.length > 0 && (
        <SelectField
          label={translate('SETTINGS.CHOOSE_CNI')}
          hint={translate('UNBLOCKING_ACCOUNT.CHOOSE')}
          options={DOCUMENTS.map(([value, name]) => ({ value, label: translate(name) }))}
          value={document}
          onChange={setDocument}
          required
        />
      )}
      {(asksDocument && !document ? [] : asked.value).map((question) => (
        <SelectField
          key={question}
          label={translate(LABELS[question])}
          hint={translate('UNBLOCKING_ACCOUNT.CHOOSE')}
          options={choices.value[question] ?? []}
          value={answers[question].value}
          onChange={(answer) => {
            answers[question].value = answer;
          }}
          required
        />
      ))}
      {store.problem.value &&
        (asked.value.length ? (
          <p class={styles.problem} role="alert">
            {store.problem.value}
          </p>
        ) : (
          <ProblemNotice
            problem={store.problem.value}
            onRetry={() => store.unbarClientInfo()}
            onlyOnTap={!store.isUnanswered}
          />
        ))}
    </FormPage>
  );
}
