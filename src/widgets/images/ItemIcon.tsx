import { AppIcon } from '../icons/AppIcon';
import { IconMark } from '../icons/IconMark';
import { imageFromSource } from './imageFromSource';

interface ItemIconProps {
  contact: {
    displayName?: string;
    name?: string;
    msisdn?: string;
    /** A picture as `imageFromSource` takes it. */
    avatar?: string;
  };
  size?: number;
}

/** Whom a row is about: initials, else a picture. */
export function ItemIcon({ contact, size = 40 }: ItemIconProps) {
  return (
    <IconMark size={size}>{initialsOf(contact).toUpperCase() || drawAvatar(contact.avatar, size)}</IconMark>
  );
}

/** At most two letters; a contact without a name shows the first digit of its number. */
export function initialsOf({ displayName, name, msisdn }: ItemIconProps['contact']): string {
  const text = displayName ?? (name ? name.trim() : (msisdn ?? ''));
  const [first = '', second = ''] = text.split(' ');
  return [first, second].map((word) => [...word][0] ?? '').join('');
}

function drawAvatar(avatar: string | undefined, size: number) {
  return avatar ? (
    imageFromSource(avatar, { width: size, height: size })
  ) : (
    <AppIcon name="app_user" size={size / 2} />
  );
}
