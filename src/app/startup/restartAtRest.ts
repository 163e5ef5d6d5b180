import { effect } from '@preact/signals';
import type { Navigator } from '../../core/navigation/Navigator';
import { isRestingPlace } from '../../core/navigation/restingPlaces';
import { checkInternet } from '../../platform/checkInternet';
import { onForegroundChange } from '../../platform/foreground';
import { hasJustRestarted, lastStart } from '../../platform/lastStart';
import { restartApp } from '../../platform/restartApp';

/**
 * Starts the app anew once nothing is lost by it: home or the welcome page is all that is open, and the customer is
 * elsewhere. With `isUrgent` it is enough that the customer has not touched the app yet.
 */
export function restartAtRest(navigator: Navigator, { isUrgent = false } = {}): void {
  const isAtRest = () => {
    const [page, ...others] = navigator.entries.peek();
    const isUnseen = document.visibilityState === 'hidden' || (isUrgent && isUntouched());
    return isUnseen && isRestingPlace(page?.address) && !others.length && !hasJustRestarted();
  };
  const attempt = async () => {
    if (isAtRest() && (await checkInternet()) && isAtRest()) restartApp();
  };
  onForegroundChange(() => void attempt());
  effect(() => {
    if (navigator.entries.value.length) void attempt();
  });
}

/** Whoever has come by a link has touched it elsewhere, and its page may still be on its way. */
function isUntouched(): boolean {
  const { pathname } = new URL(lastStart()?.name ?? location.href);
  const isLink = pathname !== '/' && !isRestingPlace(pathname);
  return !isLink && window.navigator.userActivation?.hasBeenActive === false;
}
