import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { ChatBubbles } from '../../widgets/chat/ChatBubbles';
import type { ChatMessage } from '../../widgets/chat/ChatMessage';
import { MessageField } from '../../widgets/chat/MessageField';
import { PageFrame } from '../../widgets/frames/PageFrame';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { PageSpinner } from '../../widgets/wait/PageSpinner';
import styles from './ChatWindow.module.css';

interface ChatWindowProps {
  title: string;
  messages: readonly ChatMessage[];
  isLoading: boolean;
  /** As `MessageField` takes it. */
  onSend?: (text: string) => unknown;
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
            <button key={reply} type="button" onClick={() => onSend?.(reply)}>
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
          <PageSpinner />
        </div>
      )}
      <div class={styles.messages}>
        <ChatBubbles label={title} messages={messages} />
      </div>
      <div ref={end} />
    </PageFrame>
  );
}
