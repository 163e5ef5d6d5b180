import { reasonOf } from '../../../backend/reasonOf';
import { container } from '../../../core/Container';
import { openRoute } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { whileAsking } from '../../../widgets/wait/whileAsking';
import { offerSubscription } from '../../offerSubscription';
import { StreamingRepository } from '../StreamingRepository';
import type { TvBucket, TvChannel } from './TvBucket';

/** Handed over with the navigation: the customer has been let in already, and the list has told what there is. */
export interface Admission {
  admittedTo?: TvBucket;
}

/** Opens a bucket, or says what it takes. */
export async function openBucket(bucket: TvBucket): Promise<void> {
  if (!bucket.isFree && !(await hasPass(bucket))) return;
  const [channel] = bucket.channels;
  if (bucket.hasSingleChannel && channel) await openChannelPrograms(bucket, channel);
  else
    await openRoute(`/corner-tv/detail/${bucket.id}`, {
      arguments: { admittedTo: bucket } satisfies Admission,
    });
}

export function openChannelPrograms(bucket: TvBucket, { id }: TvChannel): Promise<unknown> {
  return openRoute(`/corner-tv/see-all-program/${id}/${bucket.id}`, {
    arguments: { admittedTo: bucket } satisfies Admission,
  });
}

async function hasPass({ id, passId }: TvBucket): Promise<boolean> {
  if (!passId) {
    await showErrorDialog(translate('CORNER_TV.ID_MARKETPLACE_NOT_FOUND'));
    return false;
  }
  const tv = container.get(StreamingRepository);
  try {
    if (await whileAsking(() => tv.checkBucketSubscription(id))) return true;
  } catch (error) {
    await showErrorDialog(accessProblem(error));
    return false;
  }
  await offerSubscription('CORNER_TV', passId);
  return false;
}

export function accessProblem(error: unknown): string {
  return reasonOf(error, 'LAST_TRANSACTIONS_PAGE', 'CORNER_TV.ERROR.OPENING');
}
