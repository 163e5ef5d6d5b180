import { splitAddress } from '../../core/navigation/address';
import { matchPath } from '../../core/navigation/findRoute';

/** The code of the published page that lies at an address. */
export function publishedPageAt(address: string): string | undefined {
  return matchPath('/mini-services/:app/:page', splitAddress(address).path)?.page;
}
