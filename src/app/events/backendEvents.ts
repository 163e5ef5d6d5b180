import type { BackendEvents } from '../../backend/BackendEvents';
import { isPaymentSent, whenPaymentIsTold } from '../../core/paymentUnderWay';

const sessionEnd = () => import('../../session/logout');
const blockedUser = () => import('./showBlockedUserDialog');
const expiryNotice = () => import('../../widgets/dialogs/showSessionExpiredNotice');
const versionCheck = () => import('../../catalogue/update/VersionCheck');

/** For a quiet moment: none of this may be missing when it is needed. */
export async function loadBackendEvents(): Promise<void> {
  await Promise.all([sessionEnd(), blockedUser(), expiryNotice(), versionCheck()]);
}

async function disconnect(): Promise<void> {
  await (await sessionEnd()).disconnectUser();
}

/** What the customer sees when an answer concerns the whole app. The app starts without its code. */
export const backendEvents: BackendEvents = {
  async userBlocked() {
    const { showBlockedUserDialog } = await blockedUser();
    await showBlockedUserDialog();
  },
  async pinRefused(pin) {
    const { forgetRefusedPin } = await import('../../session/pin/rememberedPin');
    await forgetRefusedPin(pin);
  },
  async sessionRefused() {
    const end = whenPaymentIsTold().then(disconnect);
    // The refused call may be the payment's own: it can't wait for itself.
    if (!isPaymentSent.peek()) await end;
  },
  async sessionExpired(code) {
    await whenPaymentIsTold();
    try {
      const { showSessionExpiredNotice } = await expiryNotice();
      await showSessionExpiredNotice(code);
    } finally {
      await disconnect();
    }
  },
  async appOutdated() {
    await (await versionCheck()).versionCheck.answerRefusal();
  },
  async pingRefused() {
    await whenPaymentIsTold();
    await (await sessionEnd()).logout();
  },
};
