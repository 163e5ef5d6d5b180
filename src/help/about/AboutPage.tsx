import { useEffect, useState } from 'preact/hooks';
import { reasonOf } from '../../backend/reasonOf';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { isInSight } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import type { AppDeviceInfo } from '../../platform/AppDeviceInfo';
import { AppInfoService } from '../../platform/AppInfoService';
import { appVersionLabel } from '../../platform/appVersionLabel';
import { showHtmlInfoSheet } from '../../widgets/dialogs/HtmlInfoSheet';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { AppImage } from '../../widgets/images/AppImage';
import { CardList } from '../../widgets/sections/CardList';
import { ListRow } from '../../widgets/sections/ListRow';
import { useEntry } from '../../widgets/stack/EntryContext';
import styles from './AboutPage.module.css';
import { fetchLegalTexts, knownLegalTexts } from './legalTexts';

const LEGAL_TEXTS = [
  ['ABOUT.GENERAL_CONDITION_USE', 'APP_CGU'],
  ['ABOUT.LEGAL_INFORMATION', 'APP_LI'],
  ['ABOUT.PRIVACY_POLICY', 'APP_PP'],
] as const;

/** Which app this is, whose, and what holds between its customers and the operator. */
export function AboutPage() {
  const { handle } = useEntry();
  const [app, setApp] = useState<Partial<AppDeviceInfo>>({});
  useEffect(() => {
    trackScreen('aboutUs', 'AboutUsPage');
    void container.get(AppInfoService).loadAppInfo().then(setApp);
    fetchLegalTexts().catch((error) => {
      if (isInSight(handle)) return showErrorDialog(reasonOf(error, '', 'ABOUT.FAILED'));
    });
  }, []);
  return (
    <BasicPage
      header={<PageHeader title={translate('ABOUT.TITLE')} />}
      footer={<p class={styles.rights}>{translate('ABOUT.COPYRIGHT_ALL_RIGHT')}</p>}
    >
      <div class={styles.app}>
        <AppImage source="/assets/app-icon.svg" size={72} />
        <div>
          <h2>{translate('ABOUT.APP_NAME')}</h2>
          <strong>{translate('ABOUT.CORVANE_PROPERTY')}</strong>
          <p>
            {translate('ABOUT.APP_VERSION')} {appVersionLabel(app)}
          </p>
        </div>
      </div>
      <CardList>
        {LEGAL_TEXTS.map(([title, key]) => (
          <li key={key}>
            <ListRow
              title={translate(title)}
              end={<AppIcon name="chevron-right" size={20} />}
              onTap={() => showLegalText(translate(title), key)}
            />
          </li>
        ))}
      </CardList>
    </BasicPage>
  );
}

/** A text that the operator doesn't have opens nothing. Without any, the sheet tries to get them once more. */
async function showLegalText(title: string, key: string): Promise<void> {
  const texts = knownLegalTexts();
  if (texts && !texts.has(key)) return;
  const loader = async () => (await fetchLegalTexts())?.get(key);
  await showHtmlInfoSheet({ title, info: texts?.get(key), loader });
}
