import { signal } from '@preact/signals';
import { debugLog } from '../core/debugLog';
import type { Progress } from '../platform/fetchWithProgress';

/** Something that only a few steps need: it is fetched when the customer gets there, and tells how far it is. */
export class Download<T> {
  readonly state = signal<'waiting' | 'coming' | 'ready' | 'failed'>('waiting');
  /** From 0 to 1. */
  readonly share = signal(0);
  #result: T | undefined;

  constructor(private readonly load: (onProgress: Progress) => Promise<T>) {}

  /** What has come; nothing before that. */
  get result(): T | undefined {
    return this.#result;
  }

  /** Also tries again after a failure. */
  async start(): Promise<void> {
    if (this.state.peek() === 'coming' || this.state.peek() === 'ready') return;
    this.state.value = 'coming';
    this.share.value = 0;
    try {
      this.#result = await this.load((share) => {
        this.share.value = share;
      });
      this.state.value = 'ready';
    } catch (error) {
      debugLog('What a step of the registration needs did not come', error);
      this.state.value = 'failed';
    }
  }
}
