import { computed, signal } from '@preact/signals';
import { type Offer, readOffer } from '../offers/Offer';
import type { ServiceNode } from '../offers/ServiceNode';
import type { BundleRange } from './bundleRanges';

/** How many groups lie above an offer. */
const DEPTHS: Readonly<Record<BundleRange['layout'], number>> = { list: 0, categories: 1, zones: 2 };

/** What can be bought for one number: the groups that the customer has opened, and the offer picked there. */
export class OfferChoice {
  /** The uppermost groups, or the offers themselves. */
  readonly nodes = signal<readonly ServiceNode[]>([]);
  /** From the top down. */
  readonly opened = signal<readonly ServiceNode[]>([]);
  readonly #pickedId = signal<string | undefined>(undefined);

  /** Only an offer that is on the screen can be bought, at the price that it has there. */
  readonly picked = computed(() => {
    const node = this.#shown.value?.find(({ id }) => id === this.#pickedId.value);
    return node && this.read(node);
  });

  readonly #shown = computed(() => {
    const opened = this.opened.value;
    if (opened.length < DEPTHS[this.range.layout]) return undefined;
    return opened.length ? opened.at(-1)?.children.value : this.nodes.value;
  });

  constructor(
    nodes: readonly ServiceNode[],
    private readonly range: BundleRange,
  ) {
    this.nodes.value = nodes;
    if (range.layout === 'categories' && nodes[0]) this.open(nodes[0]);
  }

  /** Where the offers that are open can be used; nothing where that makes no difference. */
  get country(): string | undefined {
    return this.range.layout === 'zones' ? this.opened.peek()[1]?.title : undefined;
  }

  /** Nothing for a node that nobody could buy. */
  read(node: ServiceNode): Offer | undefined {
    return readOffer(node, this.range.pricedBy);
  }

  pick({ node }: Offer): void {
    this.#pickedId.value = node.id;
  }

  /** Opens a group of a level, 0 at the top, in place of the one that was open there. */
  open(node: ServiceNode, level = 0): Promise<void> | undefined {
    this.opened.value = [...this.opened.value.slice(0, level), node];
    return node.children.value?.length ? undefined : node.children.load();
  }

  close(): void {
    this.opened.value = [];
  }

  /**
   * Picks what a link asks for, and says whether there is no doubt about it. Categories are opened one after the other
   * until one holds it, or nobody waits for it any longer; of a list only what fits stays.
   */
  async pickLinked(isWanted: (node: ServiceNode) => boolean, isAwaited: () => boolean): Promise<boolean> {
    const pickFrom = (nodes: readonly ServiceNode[] = []) => {
      const offer = nodes.filter(isWanted).flatMap((node) => this.read(node) ?? [])[0];
      if (offer) this.pick(offer);
      return offer !== undefined;
    };
    if (this.range.layout === 'list') {
      const wanted = this.nodes.value.filter(isWanted);
      if (wanted.length) this.nodes.value = wanted;
      return isAwaited() && wanted.length === 1 && pickFrom(wanted);
    }
    for (const group of this.nodes.value) {
      await this.open(group);
      if (!isAwaited()) return false;
      if (pickFrom(group.children.value)) return true;
    }
    return false;
  }
}
