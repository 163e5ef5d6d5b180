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

export function dismissNetworkBanner(): void {
  networkBanner.value = null;
}
