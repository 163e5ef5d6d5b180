import { leavePage } from '../../../core/navigation/navigation';
import type { Layer } from '../../../core/navigation/PageStack';
import { readRouteId } from '../../../core/navigation/readRouteId';
import { leaveForSubscription } from '../../offerSubscription';
import type { StreamingRepository } from '../StreamingRepository';
import type { Admission } from './openBucket';
import type { TvBucket } from './TvBucket';

interface Entrance {
  /** As it stands in the page's address. */
  id: string | undefined;
  /** What was handed over with the navigation. */
  data: unknown;
  page: Layer<unknown>;
}

/**
 * The bucket of a page. Whoever comes by a link, or has loaded the page anew, has yet to be asked for the pass. Some lists
 * name no channels: then the back end does. None when the page closes, or gives way to the shop.
 */
export async function enterBucket(
  tv: StreamingRepository,
  { id, data, page }: Entrance,
): Promise<readonly TvBucket[]> {
  const { admittedTo } = (data ?? {}) as Admission;
  if (admittedTo?.channels.length) return [admittedTo];
  const number = readRouteId(id);
  const found = number === undefined ? undefined : await tv.getBucketById(number);
  const bucket = found ?? admittedTo;
  const mayWatch = bucket && (admittedTo || bucket.isFree || (await tv.checkBucketSubscription(bucket.id)));
  if (mayWatch) return [bucket];
  if (bucket) await leaveForSubscription(page, 'CORNER_TV', bucket.passId);
  else leavePage(page);
  return [];
}
