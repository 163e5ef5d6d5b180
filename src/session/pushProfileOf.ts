import type { PushProfile } from '../platform/PushService';
import type { UserProfile } from './UserProfile';

/** What the push service may know of a customer. */
export function pushProfileOf(user: UserProfile): Partial<PushProfile> {
  return {
    firstName: user.info.firstName,
    lastName: user.info.lastName,
    birthDate: user.info.birthDate?.toISOString().slice(0, 10),
    offerName: user.offer?.name,
    offerType: user.offer?.type ?? undefined,
    customerClass: user.class,
    zmyGrade: user.zmyGrade ?? undefined,
  };
}
