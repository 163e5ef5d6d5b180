import { ApiClient } from '../../backend/ApiClient';
import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { Kept } from '../../core/Kept';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { fieldsOf, isTrue, textOf } from '../../core/values/fieldReaders';
import { UserService } from '../../session/UserService';

const keptId = new Kept('userMarketId', textOf);
const keptProfile = new Kept('userMarketProfile', textOf);
const isNameKnown = new Kept('hasNameInShop', isTrue);

/** The customer as the shop knows them. */
export class MarketplaceClient {
  #check: Promise<boolean> | undefined;

  static make(it: Container): MarketplaceClient {
    return new MarketplaceClient(it.get(ApiClient), it.get(StoreData), it.get(UserService));
  }

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
    private readonly user: UserService,
  ) {
    // The next customer is not introduced by a call that was the last one's.
    storeData.onLineEnd(() => {
      this.#check = undefined;
    });
  }

  /** Goes with orders and subscriptions; empty until the shop has met the customer. */
  get id(): string {
    return keptId.in(this.storeData) ?? '';
  }

  /** What the customer does for the shop, such as "LIVREUR" for whoever delivers. */
  get profile(): string | undefined {
    return keptProfile.in(this.storeData);
  }

  /** Why nothing can be ordered after a check, for the customer: the shop wouldn't know whose it is. */
  get problem(): string | undefined {
    return this.id ? undefined : translate('MARKETPLACE.NO_CLIENT');
  }

  /** Introduces the customer once; whoever needs the id waits for it. Never fails: the next call tries again. */
  async check(): Promise<void> {
    if (!this.id) await this.introduce();
    else if (this.#hasNewName) void this.introduce();
  }

  /** Introduces the customer, and learns what they do for the shop by now. Answers whether the shop has said so. */
  introduce(): Promise<boolean> {
    this.#check ??= this.#login().finally(() => {
      this.#check = undefined;
    });
    return this.#check;
  }

  /** On a slow network the shop may be open before anybody knows the customer's name. */
  get #hasNewName(): boolean {
    const { firstName, lastName } = this.user.currentUser.info;
    return !isNameKnown.in(this.storeData) && Boolean(firstName || lastName);
  }

  async #login(): Promise<boolean> {
    const { firstName, lastName } = this.user.currentUser.info;
    try {
      const answer = await this.api.getJson('/market/client-market-place/login', {
        query: { firstname: firstName, lastname: lastName },
      });
      const { id, profile } = fieldsOf(answer);
      if (!textOf(id)) throw new TypeError('The shop gives the customer no id');
      await this.storeData.keepForCustomer({
        ...keptId.as(String(id)),
        ...keptProfile.as(textOf(profile) ?? null),
        // Pages of the operator's may ask for this name, too.
        profileMarketPlace: profile,
        ...isNameKnown.as(Boolean(firstName || lastName)),
      });
      return true;
    } catch (error) {
      debugLog('The shop does not know the customer yet', error);
      return false;
    }
  }
}
