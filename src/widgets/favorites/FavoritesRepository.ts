import { ApiClient } from '../../backend/ApiClient';
import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { pathSegment } from '../../core/values/pathSegment';
import { type FavoriteItem, readFavorites, spellingsOf } from './FavoriteItem';
import { favoriteValue } from './favoriteValue';

const PATH = '/favorites';
/** Names by which nothing else of the customer's is kept. */
const OWN_NAMES = /^(FAVS[._]|QR_CODES$|(HOME|ZMY|TELCO)\.FAV_SERVICES$)/;

type Tree = Readonly<Record<string, unknown>>;

/**
 * The customer's lists of favourites. The back end keeps them; each of its answers replaces the copy on this
 * device, which serves while the back end can't be reached.
 */
export class FavoritesRepository {
  #lastWrite: Promise<void> = Promise.resolve();
  /** How often each list has been changed here. */
  #changes = new Map<string, number>();

  static make(it: Container): FavoritesRepository {
    return new FavoritesRepository(it.get(ApiClient), it.get(StoreData));
  }

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
  ) {}

  /**
   * With `refresh` the copy comes at once, and the back end's list at the next call. Without either it fails: nobody
   * knows whether the customer has any.
   */
  async loadFavorites(key: string, { refresh = false } = {}): Promise<FavoriteItem[]> {
    if (refresh) {
      void this.loadFavorites(key).catch((error) => debugLog('Favourites could not be refreshed', error));
      return this.readLocalFavorites(key);
    }
    const changes = this.#changes.get(key);
    try {
      const answer = await this.api.getJson(PATH, { query: { code: key } });
      // It was asked for before the last change, and may not know of it.
      if (changes !== this.#changes.get(key)) return this.readLocalFavorites(key);
      return await this.#cacheFavorites(key, answer);
    } catch (error) {
      if (!this.hasCachedEntry(key)) throw error;
      debugLog('Favourites come from the device', error);
      return this.readLocalFavorites(key);
    }
  }

  async addFavorite(item: FavoriteItem): Promise<void> {
    const value = favoriteValue(item.key, item.value);
    await this.#takeChange(item.key, await this.api.postJson(PATH, toJson({ ...item, value })));
    await this.#dropOldSpellings(item.key, value);
  }

  /** Under another name, with all else that was kept with it. */
  async renameFavorite(item: FavoriteItem, name: string): Promise<void> {
    // The back end finds it by its value only.
    if (item.keptAs) return this.addFavorite({ ...item, name });
    const path = `${PATH}/${pathSegment(item.key)}`;
    await this.#takeChange(item.key, await this.api.putJson(path, toJson({ ...item, name })));
  }

  /** Replaces the whole list. */
  async bulkAddFavorites(key: string, items: readonly FavoriteItem[]): Promise<void> {
    await this.#takeChange(key, await this.api.postJson(`${PATH}/bulk-add`, items));
  }

  /** Gives the favourites that are left. */
  async deleteFavorite(key: string, value: string): Promise<FavoriteItem[]> {
    let left: FavoriteItem[] = [];
    for (const spelling of this.#spellingsOf(key, value)) left = await this.#deleteSpelling(key, spelling);
    return left;
  }

  hasCachedEntry(key: string): boolean {
    return this.#readCopy(key) !== undefined;
  }

  readLocalFavorites(key: string): FavoriteItem[] {
    const copy = this.#readCopy(key) ?? [];
    return readFavorites(typeof copy === 'string' ? JSON.parse(copy) : copy);
  }

  #spellingsOf(key: string, value: string): readonly string[] {
    try {
      const kept = this.readLocalFavorites(key).find((item) => item.value === value);
      return kept ? spellingsOf(kept) : [value];
    } catch (error) {
      debugLog('The copy of the favourites can’t be read', error);
      return [value];
    }
  }

  /** They would do no harm here, where each value is shown once. Other phones may run an earlier release. */
  async #dropOldSpellings(key: string, value: string): Promise<void> {
    for (const spelling of this.#spellingsOf(key, value)) {
      if (spelling === value) continue;
      await this.#deleteSpelling(key, spelling).catch((error) =>
        debugLog('A favourite is kept twice', error),
      );
    }
  }

  async #deleteSpelling(key: string, spelling: string): Promise<FavoriteItem[]> {
    const path = [key, spelling].map(pathSegment).join('/');
    return this.#takeChange(key, await this.api.deleteJson(`${PATH}/${path}`));
  }

  #readCopy(key: string): unknown {
    const found = this.#find(key);
    return isListCopy(found) ? found : undefined;
  }

  #find(key: string): unknown {
    return key.split('.').reduce<unknown>((found, name) => asTree(found)[name], this.storeData.data);
  }

  #takeChange(key: string, answer: unknown): Promise<FavoriteItem[]> {
    this.#changes.set(key, (this.#changes.get(key) ?? 0) + 1);
    return this.#cacheFavorites(key, answer);
  }

  async #cacheFavorites(key: string, answer: unknown): Promise<FavoriteItem[]> {
    const favorites = readFavorites(answer);
    this.#lastWrite = this.#lastWrite.then(() => this.#writeCopy(key, favorites));
    await this.#lastWrite;
    return favorites;
  }

  /**
   * The lists lie in branches, one for each part of the key: "FAVS" → "SERVICE" → "CASHOUT". Keys come from outside,
   * too: one that names anything else of the customer's changes nothing. Who has no favourites isn't kept waiting for
   * the back end to say so each time.
   */
  async #writeCopy(key: string, favorites: FavoriteItem[]): Promise<void> {
    await this.storeData.loadStoreData();
    const [root = '', ...path] = key.split('.');
    const found = this.#find(key) ?? undefined;
    const isNew = found === undefined && (favorites.length > 0 || OWN_NAMES.test(key));
    const isOurs = isNew || isListCopy(found);
    if (!isOurs || [root, ...path].some((name) => name in {})) return;
    await this.storeData.keepForCustomer({ [root]: withValue(this.storeData.data[root], path, favorites) });
  }
}

function toJson({ key, value, name, extra = null }: FavoriteItem): FavoriteItem {
  return { key, value, name, extra };
}

function withValue(branch: unknown, [name, ...rest]: string[], value: unknown): unknown {
  if (name === undefined) return value;
  const tree = asTree(branch);
  return { ...tree, [name]: withValue(tree[name], rest, value) };
}

/** An earlier release wrote them as JSON texts. */
function isListCopy(copy: unknown): boolean {
  if (typeof copy === 'string') return copy.trimStart().startsWith('[');
  return Array.isArray(copy) && copy.every((item) => typeof asTree(item).key === 'string');
}

function asTree(value: unknown): Tree {
  return typeof value === 'object' && value !== null && !Array.isArray(value) ? (value as Tree) : {};
}
