import { ApiClient } from '../../backend/ApiClient';
import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import { hasLength } from '../../core/values/hasLength';
import { UserService } from '../../session/UserService';

/** The customer as the shop knows them. */
export class MarketplaceClient {
  #check: Promise<void> | undefined;

  static make(it: Container): MarketplaceClient {
    return new MarketplaceClient(it.get(ApiClient), it.get(StoreData), it.get(UserService));
  }

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
    private readonly user: UserService,
  ) {}

  /** Goes with orders and subscriptions; empty until the shop has met the customer. */
  get id(): string {
    const { userMarketId } = this.storeData.data;
    return hasLength(userMarketId) ? String(userMarketId) : '';
  }

  /** What the customer does for the shop, such as "LIVREUR" for whoever delivers. */
  get profile(): string | undefined {
    const { userMarketProfile } = this.storeData.data;
    return hasLength(userMarketProfile) ? String(userMarketProfile) : undefined;
  }

  /** Why nothing can be ordered after a check, for the customer: the shop wouldn't know whose it is. */
  get problem(): string | undefined {
    return this.id ? undefined : translate('MARKETPLACE.NO_CLIENT');
  }

  /** Introduces the customer once; whoever needs the id waits for it. Never fails: the next call tries again. */
  async check(): Promise<void> {
    if (!this.id) await this.#introduce();
    else if (this.#hasNewName) void this.#introduce();
  }

  #introduce(): Promise<void> {
    this.#check ??= this.#login().finally(() => {
      this.#check = undefined;
    });
    return this.#check;
  }

  /** On a slow network the shop may be open before anybody knows the customer's name. */
  get #hasNewName(): boolean {
    const { firstName, lastName } = this.user.currentUser.info;
    return !this.storeData.data.hasNameInShop && Boolean(firstName || lastName);
  }

  async #login(): Promise<void> {
    const { firstName, lastName } = this.user.currentUser.info;
    try {
      const answer = await this.api.getJson('/market/client-market-place/login', {
        query: { firstname: firstName, lastname: lastName },
      });
      const { id, profile } = fieldsOf(answer);
      await this.storeData.keepForCustomer({
        userMarketId: textOf(id) ?? '',
        // Pages of the operator's may ask for either name.
        userMarketProfile: profile,
        profileMarketPlace: profile,
        hasNameInShop: Boolean(firstName || lastName),
      });
    } catch (error) {
      debugLog('The shop does not know the customer yet', error);
    }
  }
}
