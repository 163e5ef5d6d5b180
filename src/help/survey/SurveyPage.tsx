import { useEffect } from 'preact/hooks';
import { Loaded } from '../../backend/Loaded';
import { needRemoteConfig } from '../../backend/needRemoteConfig';
import { container } from '../../core/Container';
import { NavDirection, Navigator } from '../../core/navigation/Navigator';
import { isInSight } from '../../core/navigation/navigation';
import type { Layer } from '../../core/navigation/PageStack';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { hasLength } from '../../core/values/hasLength';
import { insertMsisdn } from '../../core/values/insertMsisdn';
import { whenTrue } from '../../core/whenTrue';
import { isWebPage } from '../../widgets/browser/isWebPage';
import { WebPageView } from '../../widgets/browser/WebPageView';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { LoadedContent } from '../../widgets/sections/LoadedContent';
import { PlainMessage } from '../../widgets/sections/PlainMessage';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { useEntry } from '../../widgets/stack/EntryContext';
import { useStore } from '../../widgets/useStore';
import { PageSpinner } from '../../widgets/wait/PageSpinner';
import styles from './SurveyPage.module.css';

/** The operator's survey, a web page of its own, when there is one. */
export function SurveyPage() {
  const { handle } = useEntry();
  const address = useStore(() => new Loaded(() => findSurvey(handle)));
  useEffect(() => void address.load(), [address]);
  const header = <PageHeader title={translate('SURVEY.TITLE')} />;
  if (address.value) return <WebPageView address={address.value} appBar={header} />;
  const wait = (
    <div class={styles.wait}>
      <PageSpinner />
    </div>
  );
  return (
    <BasicPage header={header} bottom={<ActionButtonRow buttons="back" />}>
      <LoadedContent loaded={address} skeleton={wait}>
        {() => <PlainMessage>{translate('SURVEY.NOT_FOUND')}</PlainMessage>}
      </LoadedContent>
    </BasicPage>
  );
}

/** Null when there is none. The address may ask for the customer's number. One of the app's own pages takes this one's place. */
async function findSurvey(place: Layer<unknown>): Promise<string | null> {
  const { value } = await needRemoteConfig('SURVEY_URL');
  if (!value || !hasLength(value)) return null;
  const address = insertMsisdn(value, container.get(StoreData).ownNumber);
  const navigator = container.get(Navigator);
  const route = await navigator.findOwnRoute(address);
  if (!route) return isWebPage(address) ? address : null;
  // By now the customer may be busy elsewhere.
  await whenTrue(() => isInSight(place) || !place.isOpen);
  if (place.isOpen) await navigator.openRoute(route, { direction: NavDirection.REPLACE });
  return null;
}
