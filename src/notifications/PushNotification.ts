import { dateOf } from '../core/values/dateOf';
import { type Fields, fieldsOf, isRecord, textOf } from '../core/values/fieldReaders';

/** What a message opens: more words, and perhaps a link. */
export interface LandingMessage {
  title: string;
  body: string;
  /** The link's name. */
  action?: string;
  link?: string;
}

export interface PushNotification {
  id: string;
  title: string;
  body: string;
  isRead: boolean;
  date: Date;
  /** For the app itself. */
  payload: Fields;
  landing?: LandingMessage;
}

export function readNotification(fields: Fields): PushNotification | undefined {
  const id = textOf(fields.identifier);
  const date = dateOf(fields.date);
  if (!id || !date) return undefined;
  return {
    id,
    date,
    title: textOf(fields.title) ?? '',
    body: textOf(fields.body) ?? '',
    isRead: fields.unread === false,
    payload: fieldsOf(fields.payload),
    landing: readLanding(fields.landing),
  };
}

export function readLanding(value: unknown): LandingMessage | undefined {
  if (!isRecord(value)) return undefined;
  const { title, body, action, link } = value;
  return {
    title: textOf(title) ?? '',
    body: textOf(body) ?? '',
    action: textOf(action),
    link: textOf(link),
  };
}
