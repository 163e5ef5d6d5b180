import { signal } from '@preact/signals';
import type { ApiClient } from '../../backend/ApiClient';
import { Loaded } from '../../backend/Loaded';
import { unlessRefused } from '../../backend/unlessRefused';
import { numberOf } from '../../core/values/fieldReaders';

/** The points that the customer's line has earned. */
export class LoyaltyStore {
  /** Null for a line without any. */
  readonly points: Loaded<number | null>;
  readonly isRevealed = signal(true);

  constructor(api: ApiClient) {
    this.points = new Loaded(async () => {
      const { pointTelco } = unlessRefused(await api.getJson('/loyalty/points'));
      return numberOf(pointTelco) ?? null;
    });
  }

  /** They may have grown while they were hidden. */
  toggleRevealed(): void {
    this.isRevealed.value = !this.isRevealed.value;
    if (this.isRevealed.value) void this.points.load();
  }
}
