import { useSignal } from '@preact/signals';
import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import { isBlankText } from '../../core/values/hasLength';
import { AppTextField } from '../../widgets/fields/AppTextField';
import { HeaderButton } from '../../widgets/frames/HeaderButton';
import { PageFrame } from '../../widgets/frames/PageFrame';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { AppImage } from '../../widgets/images/AppImage';
import { Spinner } from '../../widgets/wait/Spinner';
import type { ChatMessage } from './ChatMessage';
import styles from './ChatWindow.module.css';

interface ChatWindowProps {
  title: string;
  messages: readonly ChatMessage[];
  isLoading: boolean;
  /** Answering false, it gives the text back to the field. */
  onSend: (text: string) => unknown;
  /** Answers that the customer only has to tap. */
  quickReplies?: readonly string[];
  /** Stands in for the conversation, such as for one that can't be had. */
  children?: ComponentChildren;
}

const NONE: readonly string[] = [];

/** A page on which somebody talks with the customer. */
export function ChatWindow(props: ChatWindowProps) {
  const { title, messages, isLoading, onSend, quickReplies = NONE, children } = props;
  const end = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => end.current?.scrollIntoView({ block: 'end' }), [messages, quickReplies]);
  const bottom = !children && (
    <div class={styles.foot}>
      {quickReplies.length > 0 && (
        <div class={styles.replies}>
          {quickReplies.map((reply) => (
            <button key={reply} type="button" onClick={() => onSend(reply)}>
              {reply}
            </button>
          ))}
        </div>
      )}
      <MessageField onSend={onSend} />
    </div>
  );
  return (
    <PageFrame header={<PageHeader title={title} />} bottom={bottom}>
      {children}
      {isLoading && (
        <div class={styles.wait}>
          <Spinner />
        </div>
      )}
      <div class={styles.messages} role="log" aria-label={title}>
        {messages.map((message) => (
          <Bubble key={message.id} message={message} />
        ))}
      </div>
      <div ref={end} />
    </PageFrame>
  );
}

function Bubble({ message: { content, position, avatar } }: { message: ChatMessage }) {
  return (
    <div class={styles.bubble} data-position={position}>
      {avatar && <AppImage source={avatar} size={24} />}
      <p>{content}</p>
    </div>
  );
}

/** Only its button sends: on many phones "enter" lies where the thumb comes by mistake. */
function MessageField({ onSend }: Pick<ChatWindowProps, 'onSend'>) {
  const text = useSignal('');
  const send = async () => {
    const message = text.value.trim();
    text.value = '';
    const hasGone = await onSend(message);
    if (hasGone === false && !text.value) text.value = message;
  };
  return (
    <div class={styles.field}>
      <AppTextField label="" hint={translate('CHAT.HINT')} value={text} lines={2} />
      <HeaderButton
        icon="corvane-transfert"
        label={translate('CHAT.SEND')}
        onTap={isBlankText(text.value) ? undefined : send}
      />
    </div>
  );
}
