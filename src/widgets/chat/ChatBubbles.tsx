import { AppImage } from '../images/AppImage';
import styles from './ChatBubbles.module.css';
import type { ChatMessage } from './ChatMessage';

interface ChatBubblesProps {
  /** Whom the customer talks with, for those who can't see it. */
  label: string;
  messages: readonly ChatMessage[];
}

/** What was said, the newest at the end. */
export function ChatBubbles({ label, messages }: ChatBubblesProps) {
  return (
    <div class={styles.messages} role="log" aria-label={label}>
      {messages.map(({ id, content, position, avatar }) => (
        <div key={id} class={styles.bubble} data-position={position}>
          {avatar && <AppImage source={avatar} size={24} />}
          <p>{content}</p>
        </div>
      ))}
    </div>
  );
}
