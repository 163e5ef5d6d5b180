import type { DataMap, StoreData } from '../core/StoreData';
import { writtenInTime } from '../core/writtenInTime';

/**
 * What has become of the session since a call left, for one whose token was refused: `data` is what it went out with. A
 * newer token may have come with another call, in this tab or in another.
 */
export async function dataWithNewerToken(
  storeData: StoreData,
  { accessToken }: DataMap,
  endedLines: number,
): Promise<DataMap | undefined> {
  await writtenInTime(storeData.takeSharedValues());
  const data = await storeData.loadStoreData();
  const isRenewed = data.accessToken !== undefined && data.accessToken !== accessToken;
  return isRenewed && endedLines === storeData.endedLines ? data : undefined;
}

/** Then a refusal says nothing of what the same call may have done when it came for the first time. */
export async function isSessionOver(storeData: StoreData, endedLines: number): Promise<boolean> {
  return endedLines !== storeData.endedLines || (await storeData.hasEndedElsewhere());
}
