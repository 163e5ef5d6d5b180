import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { UserService } from '../../session/UserService';

/** Whom the platform and its scripts are told of. */
export interface PlatformUser {
  msisdn: string;
  name: string;
}

/** Asked each time anew: another customer may have signed in. Who has no name is called by number. */
export function currentUser(): PlatformUser {
  const { firstName, lastName } = container.get(UserService).currentUser.info;
  const msisdn = container.get(StoreData).ownNumber;
  return { msisdn, name: `${firstName} ${lastName}`.trim() || msisdn };
}
