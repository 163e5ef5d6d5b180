import { useEffect, useState } from 'preact/hooks';
import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { hasLength } from '../../core/values/hasLength';
import { insertMsisdn } from '../../core/values/insertMsisdn';
import { WebPageView } from '../../widgets/browser/WebPageView';
import { AppScold } from '../../widgets/frames/AppScold';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { PlainMessage } from '../../widgets/sections/PlainMessage';
import { ActionButtonRow, OneButton } from '../../widgets/sheets/ActionButtonRow';
import { Spinner } from '../../widgets/wait/Spinner';
import styles from './SurveyPage.module.css';

/** The operator's survey, a web page of its own, when there is one. */
export function SurveyPage() {
  const [address, setAddress] = useState<string | null>();
  useEffect(() => void findSurvey().then(setAddress), []);
  const header = <PageHeader title={translate('SURVEY.TITLE')} />;
  if (address) return <WebPageView address={address} appBar={header} />;
  return (
    <AppScold header={header} bottom={<ActionButtonRow buttons={OneButton.CANCEL} />}>
      {address === undefined ? (
        <div class={styles.wait}>
          <Spinner />
        </div>
      ) : (
        <PlainMessage>{translate('SURVEY.NOT_FOUND')}</PlainMessage>
      )}
    </AppScold>
  );
}

/** Null when there is none. The address may ask for the customer's number. */
async function findSurvey(): Promise<string | null> {
  const value = (await fetchRemoteConfig('SURVEY_URL'))?.value;
  if (!value || !hasLength(value)) return null;
  const address = insertMsisdn(value, container.get(StoreData).ownNumber);
  return /^https?:\/\/./.test(address) && URL.canParse(address) ? address : null;
}
