import type { BackendEvents } from '../../backend/BackendEvents';

const sessionEnd = () => import('../../session/logout');
const blockedUser = () => import('./showBlockedUserDialog');
const expiryNotice = () => import('../../widgets/dialogs/showSessionExpiredNotice');
const versionCheck = () => import('../../catalogue/update/VersionCheck');

/** For a quiet moment: none of this may be missing when it is needed. */
export async function loadBackendEvents(): Promise<void> {
  await Promise.all([sessionEnd(), blockedUser(), expiryNotice(), versionCheck()]);
}

/** What the customer sees when an answer concerns the whole app. The app starts without its code. */
export const backendEvents: BackendEvents = {
  async userBlocked() {
    const { showBlockedUserDialog } = await blockedUser();
    await showBlockedUserDialog();
  },
  async pinRefused() {
    const { forgetRefusedPin } = await import('../../session/rememberedPin');
    await forgetRefusedPin();
  },
  async sessionRefused() {
    await (await sessionEnd()).disconnectUser();
  },
  async sessionExpired(code) {
    try {
      const { showSessionExpiredNotice } = await expiryNotice();
      await showSessionExpiredNotice(code);
    } finally {
      await (await sessionEnd()).disconnectUser();
    }
  },
  async appOutdated() {
    await (await versionCheck()).versionCheck.answerRefusal();
  },
  async pingRefused() {
    await (await sessionEnd()).logout();
  },
};
