import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { UserService } from '../../session/UserService';

/** Whom the platform and its scripts are told of. */
export interface PlatformUser {
  msisdn: string;
  name: string;
}

/** Asked each time anew: another customer may have signed in. */
export function currentUser(): PlatformUser {
  const { firstName, lastName } = container.get(UserService).currentUser.info;
  return { msisdn: container.get(StoreData).ownNumber, name: `${firstName} ${lastName}`.trim() };
}
