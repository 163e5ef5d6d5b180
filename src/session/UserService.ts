import { signal } from '@preact/signals';
import { Kept } from '../core/Kept';
import type { DataMap, StoreData } from '../core/StoreData';
import { readUserProfile, type UserProfile } from './UserProfile';
import { userProfileToJson } from './userProfileToJson';

const keptProfile = new Kept<UserProfile, DataMap>('userData', readUserProfile);

/** The signed-in customer. Whoever reads the profile while drawing is drawn again when it changes. */
export class UserService {
  #profile = signal<UserProfile | undefined>(undefined);

  constructor(private readonly storeData: StoreData) {
    storeData.onLineEnd(() => {
      this.#profile.value = undefined;
    });
  }

  /** Until a login brings the profile, the one that was stored at the last visit. */
  get currentUser(): UserProfile {
    return this.#profile.value ?? keptProfile.in(this.storeData);
  }

  updateUser(changes: Partial<UserProfile>): void {
    this.#profile.value = { ...this.currentUser, ...changes };
  }

  /** Keeps the profile on the device, for the next start, together with what must not be there without it. */
  keepUser(others: DataMap = {}): Promise<void> {
    return this.storeData.keepForCustomer({
      ...keptProfile.as(userProfileToJson(this.currentUser)),
      ...others,
    });
  }

  /** For a line that has just come into use: what is known of it so far. */
  startUser(msisdn: string, customerClass: string, numbers: readonly string[] = []): void {
    const unknown = readUserProfile({});
    this.#profile.value = { ...unknown, msisdn, class: customerClass, info: { ...unknown.info, numbers } };
  }
}
