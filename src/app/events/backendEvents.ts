import type { BackendEvents } from '../../backend/BackendEvents';
import { forgetRefusedPin } from '../../session/rememberedPin';

const sessionEnd = () => import('../../session/logout');

/** What the customer sees when an answer concerns the whole app. Seldom needed, so it is loaded only then. */
export const backendEvents: BackendEvents = {
  async userBlocked() {
    const { showBlockedUserDialog } = await import('./showBlockedUserDialog');
    await showBlockedUserDialog();
  },
  pinRefused: forgetRefusedPin,
  async sessionRefused() {
    await (await sessionEnd()).disconnectUser();
  },
  async sessionExpired(code) {
    try {
      const { showSessionExpiredNotice } = await import('../../widgets/dialogs/showSessionExpiredNotice');
      await showSessionExpiredNotice(code);
    } finally {
      await (await sessionEnd()).disconnectUser();
    }
  },
  async appOutdated() {
    const { versionCheck } = await import('../../catalogue/update/VersionCheck');
    await versionCheck.answerRefusal();
  },
  async pingRefused() {
    await (await sessionEnd()).logout();
  },
};
