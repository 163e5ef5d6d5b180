import { signal } from '@preact/signals';
import { Loaded } from '../../backend/Loaded';
import { loadOnTap } from '../../backend/loadOnTap';
import { needRemoteConfig } from '../../backend/needRemoteConfig';
import { reasonOf } from '../../backend/reasonOf';
import { trackEvent } from '../../backend/tracking';
import type { MiniServices } from '../../catalogue/MiniServices';
import { builtInServices } from '../../catalogue/services/builtInServices';
import { serviceName } from '../../catalogue/services/Service';
import { translate } from '../../core/translations/translate';
import { askForFavorite } from '../../widgets/favorites/askForFavorite';
import { changeFavorites } from '../../widgets/favorites/changeFavorites';
import type { FavoriteItem } from '../../widgets/favorites/FavoriteItem';
import { FavoriteList } from '../../widgets/favorites/FavoriteList';
import type { FavoritesRepository } from '../../widgets/favorites/FavoritesRepository';
import { showAddFavoriteSheet } from '../../widgets/favorites/showAddFavoriteSheet';
import type { SelectOption } from '../../widgets/fields/SelectField';

/** What these hold only a camera can read. */
const QR_CODES = 'QR_CODES';

/** What the customer has kept, one kind at a time. */
export class FavoritesStore {
  /** Those that the operator lets customers look after here. */
  readonly kinds = new Loaded(
    async () => {
      const kinds = await fetchKinds();
      if (!this.list.peek() && kinds[0]) this.choose(kinds[0]);
      return kinds;
    },
    (error) => reasonOf(error, '', 'SETTINGS.FAVORITES.FAILED'),
  );
  /** Those of the chosen kind; nothing before any is known. */
  readonly list = signal<FavoriteList | undefined>(undefined);

  constructor(
    private readonly repository: FavoritesRepository,
    private readonly miniServices: MiniServices,
    /** The kind that a form uses, where one has opened the page. */
    private readonly kindOfForm?: string,
  ) {
    if (kindOfForm) this.choose(kindOfForm);
  }

  get kind(): string | undefined {
    return this.list.value?.key;
  }

  /** None before the operator has said which. A form may bring a kind that isn't among those. */
  get choices(): readonly SelectOption[] {
    const kinds = this.kinds.value ?? [];
    if (!kinds.length) return [];
    const all = new Set([...kinds, ...(this.kind ? [this.kind] : [])]);
    return [...all].map((value) => ({ value, label: nameOf(value) }));
  }

  /** They are chosen on the page that shows them, such as home. */
  get areServices(): boolean {
    return this.kind?.endsWith('.FAV_SERVICES') === true;
  }

  get areReadable(): boolean {
    return !this.areServices && this.kind !== QR_CODES;
  }

  /** Whether the form that has opened the page takes what is in sight, and more can be added for it. */
  get areForForm(): boolean {
    return this.kind !== undefined && this.kind === this.kindOfForm && !this.areServices;
  }

  choose(kind: string): void {
    const list = new FavoriteList(this.repository, kind);
    this.list.value = list;
    trackEvent('manage_favorite_list', { service_name: nameOf(kind) });
    void list.load();
    if (this.areServices) void this.miniServices.load();
  }

  /** As the customer knows it: published services have their names from the platform. */
  named(favorite: FavoriteItem): FavoriteItem {
    if (!this.areServices) return favorite;
    const { value } = favorite;
    const service = builtInServices.get(value) ?? this.miniServices.all.find(({ id }) => id === value);
    return { ...favorite, name: service ? serviceName(service) : favorite.name };
  }

  async add(): Promise<void> {
    const list = this.list.peek();
    if (list && (await askFor(list.key))) list.showKept();
  }

  rename(list: FavoriteList, favorite: FavoriteItem): Promise<boolean> {
    return askForFavorite({
      ...favorite,
      title: translate('SETTINGS.FAVORITES.RENAME_TITLE'),
      valueIs: this.areReadable ? 'fixed' : 'hidden',
      save: ({ name }) =>
        changeFavorites(() => list.rename(favorite, name), { failed: 'SETTINGS.FAVORITES.RENAME_FAILED' }),
    });
  }
}

async function fetchKinds(): Promise<readonly string[]> {
  const { value } = await needRemoteConfig('FAVORITES_KEYS_LIST');
  return (value ?? '').split(';').flatMap((kind) => kind.trim() || []);
}

async function askFor(kind: string): Promise<boolean> {
  if (kind !== QR_CODES) return showAddFavoriteSheet({ key: kind });
  const { keepQrCode } = await loadOnTap(() => import('../../widgets/codes/keepQrCode'));
  return keepQrCode();
}

/** Forms of the operator's own pages may bring kinds that have no name here. */
function nameOf(kind: string): string {
  return translate(`SETTINGS.FAVORITES.SERVICES.${kind.replaceAll('.', '_')}`, {
    fallbackKey: 'SETTINGS.FAVORITES.SERVICES.OTHER',
  });
}
