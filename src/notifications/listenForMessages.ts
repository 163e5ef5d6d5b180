import { effect } from '@preact/signals';
import { container } from '../core/Container';
import { splitAddress } from '../core/navigation/address';
import { Navigator } from '../core/navigation/Navigator';
import { openRoute } from '../core/navigation/navigation';
import { SettingsStore } from '../core/SettingsStore';
import { StoreData } from '../core/StoreData';
import { whenFree } from '../payment/whenFree';
import { announceOnPhone } from '../platform/systemNotifications';
import { answerNotification } from '../wallet/withdrawals/answerNotification';
import { getPendingtransactions, wasAsked } from '../wallet/withdrawals/checkPendingWithdrawals';
import { showToast } from '../widgets/toasts/showToast';
import { alertPermission } from './alertPermission';
import { arrivals, lineOpenings } from './arrivals';
import { heldMessage } from './heldMessage';
import { openPushInbox, type PushNews } from './PushInbox';
import type { PushNotification } from './PushNotification';
import { reachClosedApp } from './reachClosedApp';
import { withdrawalOf } from './withdrawalOf';

const INBOX = '/notifications';

/** Tells the customer of each message as it comes, wherever in the app that is. */
export async function listenForMessages(signal: AbortSignal): Promise<void> {
  const inbox = await openPushInbox();
  if (signal.aborted) return;
  // The service speaks the language in which it was greeted: another one needs another line.
  const ends = [effect(() => inbox.listen(take)), reachClosedApp(inbox)];
  signal.addEventListener('abort', () => {
    for (const end of ends) end();
  });
}

function take({ notification, message }: PushNews): void {
  // Also when the line is open again: some may have come meanwhile.
  arrivals.value++;
  if (notification) announce(notification);
  if (!notification && !message) lineOpenings.value++;
  if (message) void container.get(StoreData).keepForCustomer(heldMessage.as(message));
}

function announce(notification: PushNotification): void {
  const { id: identifier, title, body } = notification;
  const withdrawal = withdrawalOf(notification);
  // The phone's own notifications take any id for a withdrawal's.
  const payload = withdrawal ? notification.payload : {};
  // The bell counts these, too.
  if (withdrawal) void getPendingtransactions();
  const isSeen = document.visibilityState !== 'hidden';
  const { currentLanguage: language } = container.get(SettingsStore);
  if (alertPermission() === 'granted') {
    void announceOnPhone({ identifier, title, body, payload, language, isTold: isSeen });
  }
  if (isSeen && !isInboxOpen()) {
    showToast([title, body].filter(Boolean).join('\n'), { onTap: () => open(withdrawal) });
  }
}

function isInboxOpen(): boolean {
  const { currentPage } = container.get(Navigator);
  return splitAddress(currentPage?.address ?? '').path.startsWith(INBOX);
}

async function open(withdrawal: string | undefined): Promise<void> {
  const isOld = withdrawal && wasAsked(withdrawal);
  await whenFree(container.get(Navigator));
  if (!withdrawal) await openRoute(INBOX);
  // It may be what home was just asking about.
  else if (isOld || !wasAsked(withdrawal)) await answerNotification(withdrawal);
}
