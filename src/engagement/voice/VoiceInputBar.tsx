import { translate } from '../../core/translations/translate';
import { MessageField } from '../../widgets/chat/MessageField';
import { HeaderButton } from '../../widgets/frames/HeaderButton';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { Spinner } from '../../widgets/wait/Spinner';
import type { VoiceAssistantStore } from './VoiceAssistantStore';
import styles from './VoiceInputBar.module.css';

/** Where the customer writes, unless the assistant is listening or thinking. */
export function VoiceInputBar({ store }: { store: VoiceAssistantStore }) {
  if (store.activity.value === 'thinking') {
    return (
      <p class={styles.activity} role="status">
        <Spinner size={48} />
        {translate('YONDOCB.PROCESSING')}
        <span>{`${store.seconds.value}s`}</span>
      </p>
    );
  }
  if (store.activity.value === 'listening') {
    return (
      <button type="button" class={styles.activity} onClick={() => store.stopListening()}>
        <span class={styles.microphone}>
          <AppIcon name="microphone" size={32} />
        </span>
        {translate('YONDOCB.LISTENING')}
        <span>{store.heard.value}</span>
      </button>
    );
  }
  return (
    <MessageField hint={translate('YONDOCB.PH')} draft={store.draft} onSend={(text) => void store.ask(text)}>
      {store.canListen.value && (
        <HeaderButton icon="microphone" label={translate('YONDOCB.SPEAK')} onTap={() => store.listen()} />
      )}
    </MessageField>
  );
}
