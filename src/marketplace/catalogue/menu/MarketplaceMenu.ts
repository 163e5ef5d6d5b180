import { signal } from '@preact/signals';
import type { Container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { matchPath } from '../../../core/navigation/findRoute';
import { StoreData } from '../../../core/StoreData';
import { fieldsOf, textOf, textsOf } from '../../../core/values/fieldReaders';
import { hasLength } from '../../../core/values/hasLength';
import { inTime } from '../../../core/values/inTime';
import { customOpen } from '../../../widgets/browser/customOpen';
import { MarketplaceClient } from '../MarketplaceClient';
import { MarketplaceService } from '../products/MarketplaceService';

/** Leads to one of the customer's own pages of the shop. */
export interface MarketplaceMenuEntry {
  /** Its name is the text of "MARKETPLACE." with this. */
  key: string;
  /** The key of another name, for entries that this app doesn't know yet. */
  fallback?: string;
  /** An address within the shop. */
  deeplink?: string;
  externalLink?: string;
  /** Who sees it; everybody, when absent. */
  profile?: readonly string[];
}

const BUILT_IN: readonly MarketplaceMenuEntry[] = [
  { key: 'MY_TICKETS', deeplink: 'my-tickets' },
  { key: 'MY_SERVICES', deeplink: 'digital-services' },
  { key: 'MY_DELIVERY_ADDRESSES', deeplink: 'adress-delivery' },
  { key: 'MY_FAVORITE', deeplink: 'favorite-product' },
  { key: 'NUMBER_DELIVERY', deeplink: 'number-delivery' },
  { key: 'MY_ORDER', deeplink: 'my-order' },
  { key: 'TICKET_VALIDATION', deeplink: 'qrcode-validation' },
  { key: 'CGU', deeplink: 'shop-legal' },
  { key: 'VIEW_CGU', deeplink: 'shop-cgu' },
  { key: 'DELIVERY_ITINERARY.TITLE', deeplink: 'delivery-itinerary', profile: ['LIVREUR'] },
];

/** Names the last menu on the phone; an empty text stands for the app's own. */
const STORED_AS = 'shopMenu';

/** The shop's menu, as the operator has set it. */
export class MarketplaceMenu {
  /** The operator has said whether there is another menu than the app's own, now or at an earlier visit. */
  isTold = false;
  readonly #entries = signal(BUILT_IN);

  static make(it: Container): MarketplaceMenu {
    return new MarketplaceMenu(it.get(MarketplaceService), it.get(MarketplaceClient), it.get(StoreData));
  }

  constructor(
    private readonly market: MarketplaceService,
    private readonly client: MarketplaceClient,
    private readonly storeData: StoreData,
  ) {}

  /** What this customer may see. */
  get visibleEntries(): readonly MarketplaceMenuEntry[] {
    return this.#entries.value.filter(({ profile = [] }) => !profile.length || this.#isOneOf(profile));
  }

  /** Whether a page of the shop is for this customer. Those without an entry are for everybody. */
  isFor(path: string): boolean {
    const lieThere = (entries: readonly MarketplaceMenuEntry[]) =>
      entries.filter(({ deeplink }) => deeplink && matchPath(`/marketplace/${deeplink}`, path));
    const entries = lieThere(this.#entries.value);
    // Agents see where customers live: a menu that names nobody for that doesn't open it to all.
    if (matchPath('/marketplace/delivery-itinerary', path))
      return this.#isOneOf(['LIVREUR', ...entries.flatMap(({ profile = [] }) => profile)]);
    // Nobody uses up other people's tickets because the operator hasn't been heard yet.
    if (matchPath('/marketplace/qrcode-validation', path) && !this.isTold) return false;
    return !entries.length || lieThere(this.visibleEntries).length > 0;
  }

  /** The last menu holds until a newer one comes, however long that takes. */
  async load(): Promise<void> {
    if (!this.isTold) await this.#take(() => inTime(this.storeData.readForDevice<string>(STORED_AS)));
    await this.#take(async () => (await this.market.getMarketplaceConfigValue('MP_MENU_SERVICES')) ?? '');
  }

  /** Never fails: without one that can be read the menu stays as it is. */
  async #take(find: () => Promise<string | undefined>): Promise<void> {
    try {
      const text = await find();
      if (text === undefined) return;
      this.#entries.value = text ? JSON.parse(text).map(readMenuEntry) : BUILT_IN;
      this.isTold = true;
      void this.storeData.keepForDevice({ [STORED_AS]: text });
    } catch (error) {
      debugLog('The shop keeps its menu', error);
    }
  }

  #isOneOf(profiles: readonly string[]): boolean {
    const own = this.client.profile?.toLowerCase();
    return profiles.some((each) => each.toLowerCase() === own);
  }
}

export async function openMenuEntry({ deeplink, externalLink }: MarketplaceMenuEntry): Promise<void> {
  const link = hasLength(deeplink) ? `/marketplace/${deeplink}` : externalLink;
  if (link) await customOpen(link);
}

/** Half a menu would hide where somebody's orders are: an entry that can't be read stops the whole list. */
function readMenuEntry(row: unknown): MarketplaceMenuEntry {
  const { key, fallback, deeplink, externalLink, profile } = fieldsOf(row);
  const name = textOf(key);
  if (!name) throw new TypeError('A menu entry has no name');
  return {
    key: name,
    fallback: textOf(fallback),
    deeplink: textOf(deeplink),
    externalLink: textOf(externalLink),
    // A single one may come without a list: left out, it would open a page of the staff's to everybody.
    profile: textsOf([profile].flat()),
  };
}
