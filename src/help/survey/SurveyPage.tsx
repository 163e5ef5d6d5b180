import { useEffect } from 'preact/hooks';
import { Loaded } from '../../backend/Loaded';
import { needRemoteConfig } from '../../backend/needRemoteConfig';
import { container } from '../../core/Container';
import { NavDirection, Navigator } from '../../core/navigation/Navigator';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { hasLength } from '../../core/values/hasLength';
import { insertMsisdn } from '../../core/values/insertMsisdn';
import { isWebPage } from '../../widgets/browser/isWebPage';
import { WebPageView } from '../../widgets/browser/WebPageView';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { LoadedContent } from '../../widgets/sections/LoadedContent';
import { PlainMessage } from '../../widgets/sections/PlainMessage';
import { ActionButtonRow, OneButton } from '../../widgets/sheets/ActionButtonRow';
import { useStore } from '../../widgets/useStore';
import { PageSpinner } from '../../widgets/wait/PageSpinner';
import styles from './SurveyPage.module.css';

/** The operator's survey, a web page of its own, when there is one. */
export function SurveyPage() {
  const address = useStore(() => new Loaded(findSurvey));
  useEffect(() => void address.load(), [address]);
  const header = <PageHeader title={translate('SURVEY.TITLE')} />;
  if (address.value) return <WebPageView address={address.value} appBar={header} />;
  const wait = (
    <div class={styles.wait}>
      <PageSpinner />
    </div>
  );
  return (
    <BasicPage header={header} bottom={<ActionButtonRow buttons={OneButton.CANCEL} />}>
      <LoadedContent loaded={address} skeleton={wait}>
        {() => <PlainMessage>{translate('SURVEY.NOT_FOUND')}</PlainMessage>}
      </LoadedContent>
    </BasicPage>
  );
}

/** Null when there is none. The address may ask for the customer's number. One of the app's own pages takes this one's place. */
async function findSurvey(): Promise<string | null> {
  const { value } = await needRemoteConfig('SURVEY_URL');
  if (!value || !hasLength(value)) return null;
  const address = insertMsisdn(value, container.get(StoreData).ownNumber);
  const navigator = container.get(Navigator);
  const route = await navigator.findOwnRoute(address);
  if (route) await navigator.openRoute(route, { direction: NavDirection.REPLACE });
  return !route && isWebPage(address) ? address : null;
}
