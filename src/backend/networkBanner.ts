import { signal } from '@preact/signals';
import { pause } from '../core/values/pause';
import { checkInternet } from '../platform/checkInternet';
import { type ConnectionKind, connectionKind } from '../platform/connection';
import { configValue } from './configValue';
import { isNetworkLost, nextAnswer } from './networkReturns';

const PATIENCE_MS = 4000;

/** "restart": the network is there, but the running app can't get what it needs by it. */
type BannerKind = ConnectionKind | 'restart';

/** Why the banner stands at the top of the screen; nothing while there is none. */
export const networkBanner = signal<BannerKind | null>(null);

export function showNetworkBanner(kind: BannerKind): void {
  networkBanner.value ??= kind;
}

/**
 * For each page that opens: without a network it shows what the phone has kept, if anything. So it does with one by which
 * nothing comes, such as when the bundle is used up; whether that is so is asked only where something was lost.
 */
export async function warnWithoutNetwork(): Promise<void> {
  const kind = connectionKind();
  if (kind !== 'none' && (!isNetworkLost() || (await doesAnythingCome()))) return;
  if (configValue('DISPLAY_NETWORK_STATUS', 'boolean', true)) showNetworkBanner(kind);
}

/** The page's own calls may be answered where the app's host is not, or is later. */
function doesAnythingCome(): Promise<boolean> {
  const isHostThere = checkInternet().then((isThere) => isThere || pause(PATIENCE_MS).then(() => false));
  return Promise.race([isHostThere, nextAnswer().then(() => true)]);
}

export function dismissNetworkBanner(): void {
  networkBanner.value = null;
}
