import { readRouteId } from '../../../core/navigation/readRouteId';
import { offerSubscription } from '../../offerSubscription';
import type { StreamingRepository } from '../StreamingRepository';
import { ADMITTED } from './openBucket';
import type { TvBucket } from './TvBucket';

interface Entrance {
  /** As it stands in the page's address. */
  id: string | undefined;
  /** What was handed over with the navigation. */
  data: unknown;
  leavePage: () => void;
}

/**
 * The bucket of a page. Whoever comes by a link, or has loaded the page anew, has yet to be asked for the pass. None when
 * the page closes, or gives way to the shop.
 */
export async function enterBucket(
  tv: StreamingRepository,
  { id, data, leavePage }: Entrance,
): Promise<readonly TvBucket[]> {
  const number = readRouteId(id);
  const bucket = number === undefined ? undefined : await tv.getBucketById(number);
  const mayWatch =
    bucket && (data === ADMITTED || bucket.isFree || (await tv.checkBucketSubscription(bucket.id)));
  if (mayWatch) return [bucket];
  const goesToShop = bucket && (await offerSubscription('CORNER_TV', bucket.passId));
  if (!goesToShop) leavePage();
  return [];
}
