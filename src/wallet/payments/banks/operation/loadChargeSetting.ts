import { fetchRemoteConfig } from '../../../../backend/fetchRemoteConfig';
import { container } from '../../../../core/Container';
import { Live } from '../../../../core/Live';
import { StoreData } from '../../../../core/StoreData';

const SETTING = 'B2W_CONFIGS';
const known = new Live(SETTING, (held) => (typeof held === 'string' ? held : undefined));

type Setting = string | null | undefined;

let underWay: Promise<Setting> | undefined;

/** What the operator takes for bank transfers: "withcharge:true;charge:5". Nothing when no answer came. */
export function loadChargeSetting(): Promise<Setting> {
  underWay ??= findSetting().finally(() => {
    underWay = undefined;
  });
  return underWay;
}

/** After a refusal: the operator may take something else by now. */
export function forgetChargeSetting(): void {
  known.setQuietly(container.get(StoreData), undefined);
}

/** Once known, it holds until the app is started anew, or a transfer is refused. */
async function findSetting(): Promise<Setting> {
  const storeData = container.get(StoreData);
  const setting = known.in(storeData) ?? (await fetchRemoteConfig(SETTING))?.value;
  known.set(storeData, setting);
  return setting;
}
