import type { BackendEvents } from '../../backend/BackendEvents';
import { container } from '../../core/Container';
import { openRoute } from '../../core/navigation/navigation';
import { isPaymentSent, whenPaymentIsTold } from '../../core/paymentUnderWay';
import { translate } from '../../core/translations/translate';
import { takeUnusedLink } from '../../session/unusedLink';

const sessionEnd = () => import('../../session/logout');
const blockedUser = () => import('./showBlockedUserDialog');
const ownPinOffer = () => import('./offerOwnPin');
const expiryNotice = () => import('../../widgets/dialogs/showSessionExpiredNotice');
const toast = () => import('../../widgets/toasts/showToast');
const versionCheck = () => import('../../catalogue/update/VersionCheck');

/** For a quiet moment: none of this may be missing when it is needed. */
export async function loadBackendEvents(): Promise<void> {
  await Promise.all(
    [sessionEnd, blockedUser, ownPinOffer, expiryNotice, toast, versionCheck].map((load) => load()),
  );
}

/** Whoever finds the welcome page without having signed out reads why, or goes on with a link to sign in. */
async function endUnasked(end: 'disconnectUser' | 'logout'): Promise<void> {
  const session = await sessionEnd();
  const isAsked = session.isSigningOut();
  const link = takeUnusedLink();
  await session[end]();
  if (isAsked) return;
  if (link) {
    void openRoute(link);
    return;
  }
  const { showToast } = await toast();
  showToast(translate('TOKEN_EXPIRED'), { closeLabel: translate('CLOSE') });
}

/** What the customer sees when an answer concerns the whole app. The app starts without its code. */
export const backendEvents: BackendEvents = {
  async userBlocked() {
    const { showBlockedUserDialog } = await blockedUser();
    await showBlockedUserDialog();
  },
  async pinRefused(pin) {
    const { PinKeeper } = await import('../../session/pin/PinKeeper');
    await container.get(PinKeeper).takeRefusal(pin);
  },
  async ownPinWanted(reason, pin) {
    const { offerOwnPin } = await ownPinOffer();
    await offerOwnPin(reason, pin);
  },
  async sessionRefused() {
    const end = whenPaymentIsTold().then(() => endUnasked('disconnectUser'));
    // The refused call may be the payment's own: it can't wait for itself.
    if (!isPaymentSent.peek()) await end;
  },
  async sessionExpired(code) {
    await whenPaymentIsTold();
    const link = takeUnusedLink();
    try {
      const { showSessionExpiredNotice } = await expiryNotice();
      await showSessionExpiredNotice(code);
    } finally {
      await (await sessionEnd()).disconnectUser();
      if (link) void openRoute(link);
    }
  },
  async appOutdated() {
    await (await versionCheck()).versionCheck.answerRefusal();
  },
  async pingRefused() {
    await whenPaymentIsTold();
    await endUnasked('logout');
  },
};
