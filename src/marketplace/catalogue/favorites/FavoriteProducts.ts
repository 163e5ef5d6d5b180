import { ApiClient } from '../../../backend/ApiClient';
import { acceptedAnswer } from '../../../backend/acceptedAnswer';
import { Loaded } from '../../../backend/Loaded';
import { reasonOf } from '../../../backend/reasonOf';
import { unlessRefused } from '../../../backend/unlessRefused';
import type { Container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { whileAsking } from '../../../widgets/wait/whileAsking';
import { type PhysicalShop, readPhysicalShop } from '../products/PhysicalShop';
import { readOwnRows } from '../readOwnRows';

/** What the customer likes in the shop. Every heart is worked out from this one list. */
export class FavoriteProducts {
  readonly list = new Loaded<readonly PhysicalShop[]>(async () =>
    readOwnRows(await this.api.getJson('/market/products/getFavorite'), readPhysicalShop),
  );

  static make(it: Container): FavoriteProducts {
    return new FavoriteProducts(it.get(ApiClient), it.get(StoreData));
  }

  constructor(
    private readonly api: ApiClient,
    storeData: StoreData,
  ) {
    storeData.onLineEnd(() => this.list.forget());
  }

  has({ id }: PhysicalShop): boolean {
    return this.list.value?.some((favorite) => favorite.id === id) ?? false;
  }

  async toggle(product: PhysicalShop): Promise<void> {
    const isUnwanted = this.has(product);
    try {
      // Nobody waits a minute for a heart; once it has arrived after all, the list tells.
      await whileAsking(() => (isUnwanted ? this.#remove(product) : this.#add(product)));
    } catch (error) {
      await showErrorDialog(reasonOf(error, 'MARKETPLACE', 'MARKETPLACE.ERROR_FAVORITE'));
    }
    void this.list.load();
  }

  async #add(product: PhysicalShop): Promise<void> {
    acceptedAnswer(await this.api.postJson('/market/products/addFavorite', { productId: product.id }));
    this.list.hold([product, ...(this.list.value ?? [])]);
  }

  async #remove({ id }: PhysicalShop): Promise<void> {
    unlessRefused(await this.api.getJson(`/market/products/deleteFavorite/${id}`));
    this.list.hold((this.list.value ?? []).filter((favorite) => favorite.id !== id));
  }
}
