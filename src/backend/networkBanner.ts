import { signal } from '@preact/signals';
import type { ConnectionKind } from '../platform/connection';

/** Why the banner stands at the top of the screen; nothing while there is none. */
export const networkBanner = signal<ConnectionKind | null>(null);

export function showNetworkBanner(kind: ConnectionKind): void {
  networkBanner.value ??= kind;
}

export function dismissNetworkBanner(): void {
  networkBanner.value = null;
}
