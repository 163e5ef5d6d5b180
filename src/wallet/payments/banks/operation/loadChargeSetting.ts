import { fetchRemoteConfig } from '../../../../backend/fetchRemoteConfig';
import { container } from '../../../../core/Container';
import { StoreData } from '../../../../core/StoreData';

const SETTING = 'B2W_CONFIGS';

type Setting = string | null | undefined;

let underWay: Promise<Setting> | undefined;

/** What the operator takes for bank transfers: "withcharge:true;charge:5". Nothing when no answer came. */
export function loadChargeSetting(): Promise<Setting> {
  underWay ??= findSetting().finally(() => {
    underWay = undefined;
  });
  return underWay;
}

/** Once known, it holds until the app is started anew. */
async function findSetting(): Promise<Setting> {
  const { liveState } = container.get(StoreData);
  const setting = liveState.getLiveValue<string>(SETTING) ?? (await fetchRemoteConfig(SETTING))?.value;
  liveState.putLiveValue(SETTING, setting);
  return setting;
}
