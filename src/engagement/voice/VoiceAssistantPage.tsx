import { useEffect, useRef } from 'preact/hooks';
import { ServiceTile } from '../../catalogue/tiles/ServiceTile';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { ChatBubbles } from '../../widgets/chat/ChatBubbles';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { PanelContent } from '../../widgets/sheets/PanelContent';
import { useStore } from '../../widgets/useStore';
import styles from './VoiceAssistantPage.module.css';
import { VoiceAssistantStore } from './VoiceAssistantStore';
import { VoiceInputBar } from './VoiceInputBar';

/** Customers say or write what they want. */
export function VoiceAssistantPage({ onClose }: { onClose: () => void }) {
  const store = useStore(() => new VoiceAssistantStore(container, onClose));
  useEffect(() => void store.start(), [store]);
  const end = useRef<HTMLDivElement>(null);
  const messages = store.messages.value;
  const proposals = store.proposals.value;
  useEffect(() => end.current?.scrollIntoView({ block: 'end' }), [messages, proposals]);
  return (
    <PanelContent foot={<VoiceInputBar store={store} />}>
      <div class={styles.talk}>
        <header class={styles.greeting}>
          <AppIcon name="qira" size={48} />
          <h2>{translate('YONDOCB.ASK_ME_ANYTHING')}</h2>
          <p>{translate('YONDOCB.SAMPLE')}</p>
        </header>
        <ChatBubbles label={translate('YONDOCB.ASK_ME_ANYTHING')} messages={messages} />
        {proposals.length > 0 && (
          <div class={styles.proposals}>
            {proposals.map((service) => (
              <ServiceTile key={service.id} service={service} onTap={() => store.open(service)} />
            ))}
          </div>
        )}
        <div ref={end} />
      </div>
    </PanelContent>
  );
}
