import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { ProblemNotice } from '../../widgets/sections/ProblemNotice';
import { useStore } from '../../widgets/useStore';
import { ChatWindow } from '../chat/ChatWindow';
import { CareStore } from './CareStore';

export function DigitalCustomerServicePage() {
  const store = useStore(() => new CareStore(container));
  useEffect(() => {
    trackScreen('digitalCustomerService', 'DigitalCustomerServicePage');
    void store.thread.load();
  }, [store]);
  const { value, problem, isLoading, awaitsNetwork } = store.thread;
  return (
    <ChatWindow
      title={translate('DIMELO.TITLE')}
      messages={store.messages.value}
      isLoading={isLoading}
      onSend={value && ((text) => store.send(text))}
    >
      {!value && problem && !isLoading && (
        <ProblemNotice problem={problem} onRetry={() => store.thread.load()} onlyOnTap={!awaitsNetwork} />
      )}
    </ChatWindow>
  );
}
