import { configValue } from '../backend/configValue';
import { openOnTap } from '../backend/openOnTap';
import { container } from '../core/Container';
import { SettingsStore } from '../core/SettingsStore';
import { translate } from '../core/translations/translate';
import { AppIcon } from '../widgets/icons/AppIcon';
import { useSingleRun } from '../widgets/useSingleRun';
import styles from './AssistantButton.module.css';

/** Floats over home for customers who want it. */
export function AssistantButton() {
  const { run } = useSingleRun(openAssistant);
  const isWanted = container.get(SettingsStore).appSettings.yondocbEnabled;
  if (!isWanted || !configValue('YONDOCB_ENABLED', 'boolean', false)) return null;
  return (
    <button type="button" class={styles.button} aria-label={translate('SERVICES_NAME.CHATBOT')} onClick={run}>
      <AppIcon name="qira" size={32} />
    </button>
  );
}

function openAssistant(): Promise<void> {
  return openOnTap(
    () => import('../engagement/voice/openVoiceAssistant'),
    ({ openVoiceAssistant }) => openVoiceAssistant(),
  );
}
