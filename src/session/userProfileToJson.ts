import type { DataMap } from '../core/StoreData';
import type { UserProfile } from './UserProfile';

/** The form in which a profile is kept on the device. */
export function userProfileToJson(profile: UserProfile): DataMap {
  const { info } = profile;
  return { ...profile, info: { ...info, birthDate: info.birthDate?.toISOString() ?? null } };
}
