import { translate } from '../core/translations/translate';
import { formatDateTimeLong } from '../widgets/dates/dateTexts';
import { AppIcon } from '../widgets/icons/AppIcon';
import { Spoken } from '../widgets/Spoken';
import { useLongPress } from '../widgets/useLongPress';
import type { NotificationsStore } from './NotificationsStore';
import styles from './NotificationTile.module.css';
import type { PushNotification } from './PushNotification';
import { showLandingMessage } from './showLandingMessage';
import { withdrawalOf } from './withdrawalOf';

interface NotificationTileProps {
  store: NotificationsStore;
  message: PushNotification;
  onWithdrawal: (id: string) => unknown;
}

/** A tap opens the message. A long press ticks it; from then on taps tick others, or take the tick away. */
export function NotificationTile({ store, message, onWithdrawal }: NotificationTileProps) {
  const { id, title, body, date, isRead, landing } = message;
  const isSelecting = store.selected.value.size > 0;
  const isSelected = store.selected.value.has(id);
  const tick = () => store.toggle(message);
  const open = () => {
    const withdrawal = withdrawalOf(message);
    if (withdrawal) void onWithdrawal(withdrawal);
    else if (landing) void showLandingMessage(landing);
    return store.read(message);
  };
  const press = useLongPress(tick, isSelecting ? tick : open);
  return (
    <button
      type="button"
      class={styles.tile}
      data-unread={!isRead}
      aria-pressed={isSelecting ? isSelected : undefined}
      {...press}
    >
      {isSelected && <AppIcon name="success" class={styles.tick} />}
      <span class={styles.texts}>
        {!isRead && <Spoken>{translate('NOTIFICATIONS.UNREAD')}</Spoken>}
        <strong>{title}</strong>
        <span class={styles.body}>{body}</span>
        <span class={styles.date}>{formatDateTimeLong(date, { separator: '/' })}</span>
      </span>
    </button>
  );
}
