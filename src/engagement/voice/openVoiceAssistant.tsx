import { translate } from '../../core/translations/translate';
import { openPanel } from '../../widgets/sheets/openPanel';
import { VoiceAssistantPage } from './VoiceAssistantPage';

export function openVoiceAssistant(): Promise<void> {
  return openPanel((sheet) => <VoiceAssistantPage onClose={() => sheet.close()} />, {
    label: translate('YONDOCB.ASK_ME_ANYTHING'),
  }).result;
}
