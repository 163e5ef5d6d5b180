import { container } from '../core/Container';
import { StoreData } from '../core/StoreData';
import { textsOf } from '../core/values/fieldReaders';
import { UserService } from './UserService';

/** The customer's lines, the signed-in one first: the list of attached ones may lack it. */
export function ownNumbers(): readonly string[] {
  const { numbers } = container.get(UserService).currentUser.info;
  return [...new Set(textsOf([container.get(StoreData).ownNumber, ...numbers]))];
}
