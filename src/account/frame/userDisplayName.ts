import { capitalize } from '../../core/values/capitalize';
import { spacedNumber } from '../../core/values/spacedNumber';
import type { UserProfile } from '../../session/UserProfile';

/** What the account pages call their customer: by name, or by number as long as there is no name. */
export function userDisplayName({ info }: Pick<UserProfile, 'info'>, msisdn: string): string {
  if (!info.firstName) return spacedNumber(msisdn);
  return `${info.firstName} ${info.lastName}`.split(/\s+/).map(capitalize).join(' ');
}
