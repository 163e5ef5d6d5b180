import type { DataMap } from '../core/StoreData';
import type { UserProfile } from './UserProfile';

/** The form in which a profile is kept on the device. Published pages read it, and go through its lists. */
export function userProfileToJson(profile: UserProfile): DataMap {
  const { info } = profile;
  const birthDate = info.birthDate?.toISOString() ?? null;
  return { ...profile, info: { ...info, birthDate, attachedLines: [] } };
}
