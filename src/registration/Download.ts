import { type Signal, signal } from '@preact/signals';
import { Loaded } from '../backend/Loaded';
import type { Progress } from '../platform/fetchWithProgress';

/** Something large that only a few steps need: it is fetched when the customer gets there, and tells how far it is. */
export class Download<T> extends Loaded<T> {
  /** From 0 to 1. */
  readonly share: Signal<number>;

  constructor(fetch: (onProgress: Progress) => Promise<T>) {
    const share = signal(0);
    super(() =>
      fetch((part) => {
        share.value = part;
      }),
    );
    this.share = share;
  }

  /** Also tries again after a failure. */
  async start(): Promise<void> {
    if (!this.value && !this.isLoading) await this.load();
  }
}
