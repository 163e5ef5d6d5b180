import { useEffect } from 'preact/hooks';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { useLaterTry } from '../../widgets/stack/useLaterTry';
import { useStore } from '../../widgets/useStore';
import { ChatWindow } from '../chat/ChatWindow';
import { ChatbotSession } from './ChatbotSession';
import { ChatbotStore } from './ChatbotStore';

/** The operator's assistant answers what customers type. */
export function ChatbotPage() {
  const store = useStore(() => new ChatbotStore(container.get(ChatbotSession), container.get(StoreData)));
  useEffect(() => void store.loadHistory(), [store]);
  useLaterTry(store.apology.value !== undefined, () => store.loadHistory());
  return (
    <ChatWindow
      title={translate('QIRA.TITLE')}
      messages={store.messages.value}
      isLoading={store.isLoading.value}
      quickReplies={store.quickReplies.value}
      onSend={(text) => void store.send(text)}
    />
  );
}
