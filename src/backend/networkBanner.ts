import { signal } from '@preact/signals';
import type { ConnectionKind } from '../platform/connection';

/** "restart": the network is there, but the running app can't get what it needs by it. */
type BannerKind = ConnectionKind | 'restart';

/** Why the banner stands at the top of the screen; nothing while there is none. */
export const networkBanner = signal<BannerKind | null>(null);

export function showNetworkBanner(kind: BannerKind): void {
  networkBanner.value ??= kind;
}

export function dismissNetworkBanner(): void {
  networkBanner.value = null;
}
