import { computed, signal } from '@preact/signals';
import { Loaded } from '../../backend/Loaded';
import type { Container } from '../../core/Container';
import type { Layer } from '../../core/navigation/PageStack';
import { readRouteId } from '../../core/navigation/readRouteId';
import type { PageProps } from '../../core/navigation/route';
import { enterBucket } from './buckets/enterBucket';
import type { TvChannel } from './buckets/TvBucket';
import { guideProblem } from './guide/guideProblem';
import { EVERYTHING, filterOptions, filterProgrammes } from './guide/ProgrammeFilter';
import { showProgramFilter } from './guide/showProgramFilter';
import { StreamingRepository } from './StreamingRepository';

/** All that a channel will show, as far as it is known. */
export class ChannelProgramsStore {
  readonly channel = signal<TvChannel | undefined>(undefined);
  readonly guide = new Loaded(() => this.#load(), guideProblem);
  readonly #filter = signal(EVERYTHING);
  /** What the customer's filter leaves of the upcoming programmes. */
  readonly shown = computed(() => filterProgrammes(this.#upcoming, this.#filter.value));

  constructor(
    private readonly container: Container,
    private readonly props: PageProps,
    private readonly page: Layer<unknown>,
  ) {}

  /** Whether the upcoming programmes tell what they could be chosen by. */
  get hasFilter(): boolean {
    return Object.values(filterOptions(this.#upcoming)).some((options) => options.length > 0);
  }

  /** Begins anew each time: what was chosen before is forgotten. */
  async askFilter(): Promise<void> {
    const filter = await showProgramFilter(filterOptions(this.#upcoming));
    if (filter) this.#filter.value = filter;
  }

  get #upcoming() {
    return this.guide.value?.[0]?.upcoming ?? [];
  }

  async #load() {
    const { params, data } = this.props;
    const tv = this.container.get(StreamingRepository);
    const [bucket] = await enterBucket(tv, { id: params.bucket, data, page: this.page });
    const channel = bucket?.channels.find(({ id }) => id === readRouteId(params.id));
    this.channel.value = channel;
    return channel ? tv.getProgramsByChannel(channel.id) : [];
  }
}
