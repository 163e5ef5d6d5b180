import { useEffect, useState } from 'preact/hooks';
import { configValue } from '../../backend/configValue';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { type AppSettings, type DarkMode, SettingsStore } from '../../core/SettingsStore';
import { translate } from '../../core/translations/translate';
import { DevModeTapTarget } from '../../devtools/DevModeTapTarget';
import { SelectField } from '../../widgets/fields/SelectField';
import { SwitchRow } from '../../widgets/fields/SwitchRow';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { AccountScaffold } from '../frame/AccountScaffold';
import { DevToolsRow } from '../frame/DevToolsRow';
import styles from './SettingsPage.module.css';
import { ThemeChoice } from './ThemeChoice';

const LANGUAGES = { fr: 'FRENCH', en: 'ENGLISH' };
const DARK_MODES: readonly DarkMode[] = ['SYSTEM', 'DARK', 'LIGHT'];

/** What customers may change in the app. Each change is seen at once. */
export function SettingsPage() {
  const [hasDevTools, showDevTools] = useState(false);
  useEffect(() => trackScreen('settings', 'SettingsPage'), []);
  const settings = container.get(SettingsStore);
  const change = (changes: Partial<AppSettings>) => settings.saveSettings(changes);
  const { darkMode, theme } = settings.appSettings;
  const header = (
    <PageHeader title={translate('SETTINGS.TITLE')} actions={<DevModeTapTarget onChange={showDevTools} />} />
  );
  return (
    <AccountScaffold header={header} bottom={null}>
      {hasDevTools && <DevToolsRow />}
      <div class={styles.settings}>
        <SelectField
          label={translate('SETTINGS.LANGUAGE.NAME')}
          icon="language"
          options={Object.entries(LANGUAGES).map(([value, name]) => ({
            value,
            label: translate(`SETTINGS.LANGUAGE.${name}`),
          }))}
          value={settings.currentLanguage}
          onChange={(language) => change({ language })}
        />
        <SelectField
          label={translate('SETTINGS.DARKMODE.NAME')}
          icon={darkMode === 'DARK' ? 'moon' : 'sun'}
          options={DARK_MODES.map((value) => ({ value, label: translate(`SETTINGS.DARKMODE.${value}`) }))}
          value={darkMode}
          onChange={(value) => change({ darkMode: value as DarkMode })}
        />
        <ThemeChoice value={theme} onChange={(value) => change({ theme: value })} />
      </div>
      <Habits settings={settings.appSettings} onChange={change} />
    </AccountScaffold>
  );
}

interface HabitsProps {
  settings: AppSettings;
  onChange: (changes: Partial<AppSettings>) => unknown;
}

function Habits({ settings, onChange }: HabitsProps) {
  const { yondocbEnabled, pinAutoValidation, leftPageAfterOperation, allowAndroidBackBtn } = settings;
  return (
    <div class={styles.habits}>
      {configValue('YONDOCB_ENABLED', 'boolean', false) && (
        <SwitchRow
          label={translate('SETTINGS.ENABLE_YONDOCB')}
          description={translate('SETTINGS.ENABLE_YONDOCB_NOTE')}
          isOn={yondocbEnabled}
          onChange={(isOn) => onChange({ yondocbEnabled: isOn })}
        />
      )}
      <SwitchRow
        label={translate('SETTINGS.PINPAD_AUTO_VALIDATION')}
        description={translate('SETTINGS.PINPAD_AUTO_VALIDATION_NOTE')}
        isOn={pinAutoValidation}
        onChange={(isOn) => onChange({ pinAutoValidation: isOn })}
      />
      <SwitchRow
        label={translate('SETTINGS.LEFT_PAGE_AFTER_OPERATION')}
        description={translate('SETTINGS.LEFT_PAGE_AFTER_OPERATION_NOTE')}
        isOn={leftPageAfterOperation}
        onChange={(isOn) => onChange({ leftPageAfterOperation: isOn })}
      />
      <SwitchRow
        label={translate('SETTINGS.ALLOW_NATIVE_BACK_BUTTON')}
        description={translate('SETTINGS.ALLOW_NATIVE_BACK_BUTTON_NOTE')}
        isOn={allowAndroidBackBtn}
        onChange={(isOn) => onChange({ allowAndroidBackBtn: isOn })}
      />
    </div>
  );
}
