import { signal } from '@preact/signals';
import { type ConnectionKind, connectionKind } from '../platform/connection';
import { configValue } from './configValue';

/** "restart": the network is there, but the running app can't get what it needs by it. */
type BannerKind = ConnectionKind | 'restart';

/** Why the banner stands at the top of the screen; nothing while there is none. */
export const networkBanner = signal<BannerKind | null>(null);

export function showNetworkBanner(kind: BannerKind): void {
  networkBanner.value ??= kind;
}

/** For each page that opens: without a network it shows what the phone has kept, if anything. */
export function warnWithoutNetwork(): void {
  if (connectionKind() !== 'none') return;
  if (configValue('DISPLAY_NETWORK_STATUS', 'boolean', true)) showNetworkBanner('none');
}

let troubleEndedAt = Number.NEGATIVE_INFINITY;

/**
 * The back end can be reached again, or the phone has changed its network: what got lost until then is over. What needs a
 * restart needs it all the same.
 */
export function forgetNetworkTrouble(until = performance.now()): void {
  troubleEndedAt = until;
  if (networkBanner.peek() !== 'restart') networkBanner.value = null;
}

export function isTroubleOver(lastLossAt: number): boolean {
  return lastLossAt <= troubleEndedAt;
}

export function dismissNetworkBanner(): void {
  networkBanner.value = null;
}
