import { expect, test, vi } from 'vitest';
import type { Layer } from '../../../core/navigation/PageStack';
import type { StreamingRepository } from '../StreamingRepository';
import { enterBucket } from './enterBucket';
import type { TvBucket } from './TvBucket';

const WHOLE = { id: 2, name: 'Sport', channels: [{ id: 4, name: 'Marimba TV' }] } as unknown as TvBucket;
const LISTED: TvBucket = { ...WHOLE, channels: [] };

test.each([
  ['shows at once what the list has named', WHOLE, undefined, WHOLE, 0],
  ['asks for the channels that it has not', LISTED, WHOLE, WHOLE, 1],
  ['stays open where nobody knows any', LISTED, undefined, LISTED, 1],
])(
  'a package that is paid for %s, and for the pass nobody asks twice',
  async (_, admittedTo, found, shown, asked) => {
    const tv = { getBucketById: vi.fn(async () => found), checkBucketSubscription: vi.fn() };
    const entrance = { id: '2', data: { admittedTo }, page: {} as Layer<unknown> };
    expect(await enterBucket(tv as unknown as StreamingRepository, entrance)).toEqual([shown]);
    expect(tv.getBucketById).toHaveBeenCalledTimes(asked);
    expect(tv.checkBucketSubscription).not.toHaveBeenCalled();
  },
);
