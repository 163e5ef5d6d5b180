import { computed, signal } from '@preact/signals';
import { ApiClient } from '../../../backend/ApiClient';
import { Loaded } from '../../../backend/Loaded';
import type { Container } from '../../../core/Container';
import { readRows } from '../../../core/values/fieldReaders';
import { type CollectPoint, readCollectPoint } from './CollectPoint';

/** Where the customer fetches an order. */
export class CollectPointChoice {
  readonly points: Loaded<readonly CollectPoint[]>;
  readonly city = signal<string | undefined>(undefined);
  readonly agency = signal<string | undefined>(undefined);
  readonly #tapped = signal<CollectPoint | undefined>(undefined);

  readonly cities = computed(() => [...new Set((this.points.value ?? []).map(({ ville }) => ville))]);
  readonly inCity = computed(() =>
    (this.points.value ?? []).filter(({ ville }) => !this.city.value || ville === this.city.value),
  );
  readonly shown = computed(() =>
    this.inCity.value.filter(({ name }) => !this.agency.value || name === this.agency.value),
  );

  constructor(container: Container) {
    this.points = new Loaded(async () =>
      readRows(await container.get(ApiClient).getJson('/market/orders/allCollectPoint'), readCollectPoint),
    );
  }

  /** Nobody fetches an order from a place that isn't in sight. */
  get chosen(): CollectPoint | undefined {
    return this.shown.value.find((point) => point === this.#tapped.value);
  }

  chooseCity(city: string): void {
    this.city.value = city;
    this.agency.value = undefined;
  }

  choose(point: CollectPoint | undefined): void {
    this.#tapped.value = point;
  }
}
