import type { IconName } from '../icons/AppIcon';

/** One bubble of a conversation. */
export interface ChatMessage {
  id: number;
  content: string;
  /** The customer's own stand on the right. */
  position: 'left' | 'right';
  /** Whom the bubble is from: an icon's name, or any other picture as `AppImage` takes it. */
  avatar?: IconName | (string & {});
}

let lastId = 0;

export function chatMessage(
  content: string,
  position: ChatMessage['position'],
  avatar?: ChatMessage['avatar'],
): ChatMessage {
  return { id: ++lastId, content, position, avatar };
}

/** What the customer says to somebody with a picture. */
export function ownMessage(content: string): ChatMessage {
  return chatMessage(content, 'right', 'assets/v1/images/user-corvane.png');
}
