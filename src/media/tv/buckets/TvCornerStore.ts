import { computed, signal } from '@preact/signals';
import { Loaded } from '../../../backend/Loaded';
import type { Container } from '../../../core/Container';
import { openRoute } from '../../../core/navigation/navigation';
import { StreamingRepository, type TvCategory } from '../StreamingRepository';
import type { TvBucket } from './TvBucket';

const DISCOVERED: TvCategory = { title: 'CORNER_TV.DISCOVERED', keyword: 'DISCOVERED', weight: 0 };

/** Its channels belong to another company, which the shop sells a pass for. */
const AFRICAN = { title: 'africain', address: '/marketplace/detailed-sva/9' };

/** Which kind of television is looked at. */
export class TvCornerStore {
  readonly server: Loaded<readonly TvCategory[]>;
  readonly categories = computed(() =>
    [DISCOVERED, ...(this.server.value ?? [])].sort((one, other) => one.weight - other.weight),
  );
  /** The buckets of each category have a list of their own, so that a late answer gets into no other. */
  readonly shown;
  readonly #tv: StreamingRepository;

  constructor(container: Container) {
    this.#tv = container.get(StreamingRepository);
    // Without them the customer still has what there is to discover.
    this.server = new Loaded(() => this.#tv.getCategories());
    this.shown = signal(this.#open(DISCOVERED));
  }

  async start(): Promise<void> {
    await Promise.all([this.server.load(), this.shown.peek().buckets.load()]);
  }

  async select(keyword: string): Promise<void> {
    const category = this.categories.peek().find((each) => each.keyword === keyword);
    if (!category) return;
    if (category.title.toLowerCase() === AFRICAN.title) {
      await openRoute(AFRICAN.address);
    } else {
      this.shown.value = this.#open(category);
      await this.shown.value.buckets.load();
    }
  }

  #open({ keyword }: TvCategory): { keyword: string; buckets: Loaded<readonly TvBucket[]> } {
    return { keyword, buckets: new Loaded(() => this.#tv.getBucketsByKeyword(keyword)) };
  }
}
