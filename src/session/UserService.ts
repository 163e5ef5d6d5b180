import { signal } from '@preact/signals';
import type { StoreData } from '../core/StoreData';
import { type UserProfile, userProfileFromJson } from './UserProfile';

/** The signed-in customer. Whoever reads the profile while drawing is drawn again when it changes. */
export class UserService {
  #profile = signal<UserProfile | undefined>(undefined);

  constructor(private readonly storeData: StoreData) {}

  /** Until a login brings the profile, the one that was stored at the last visit. */
  get currentUser(): UserProfile {
    return this.#profile.value ?? this.#storedUser();
  }

  updateUser(changes: Partial<UserProfile>): void {
    this.#profile.value = { ...this.currentUser, ...changes };
  }

  /** Nothing of the last customer's profile may show up in the next one's. */
  startUser(msisdn: string, customerClass: string): void {
    this.#profile.value = { ...userProfileFromJson({}), msisdn, class: customerClass };
  }

  forgetUser(): void {
    this.#profile.value = undefined;
  }

  /** The PUK is stored beside the profile, as it alone is encrypted. */
  #storedUser(): UserProfile {
    const { userData, puk } = this.storeData.data;
    return userProfileFromJson({ ...(userData as object), puk });
  }
}
