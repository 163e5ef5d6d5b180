import { fetchConfigs } from '../../backend/fetchRemoteConfig';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { Live } from '../../core/Live';
import { StoreData } from '../../core/StoreData';
import { fieldsOf, isRecord } from '../../core/values/fieldReaders';
import { inTime } from '../../core/values/inTime';
import { boxPattern } from '../../session/isBoxNumber';

/** How the operator calls the balances of a phone line, which codes belong to a kind, and what a kind of line is called. */
export const balanceNames = new Live('accesResNameMap', fieldsOf);
export const balanceCodes = new Live('balanceViewControler', (held) => (isRecord(held) ? held : undefined));
export const lineNames = new Live('accountTypeMap', fieldsOf);

const SETTINGS: Readonly<Record<string, (value: string) => void>> = {
  TELCO_ACCOUNTS_NAME_MAP: (value) => balanceNames.set(container.get(StoreData), JSON.parse(value)),
  TELCO_ACCOUNTS_CODE_TAGS_MAP: (value) => balanceCodes.set(container.get(StoreData), JSON.parse(value)),
  TELCO_ACCOUNTS_TYPE_MAP: (value) => lineNames.set(container.get(StoreData), JSON.parse(value)),
  BOX_MSISDN_REGEXP: (value) => boxPattern.set(container.get(StoreData), new RegExp(value)),
};

/** Who knows it already doesn't wait for news, others not for long. */
export async function loadBalanceView(): Promise<void> {
  const isKnown = balanceCodes.in(container.get(StoreData)) !== undefined;
  const loading = fetchBalanceView();
  if (!isKnown) await inTime(loading);
}

/** What can't be read stays as it was. */
async function fetchBalanceView(): Promise<void> {
  const entries = await fetchConfigs(Object.keys(SETTINGS));
  for (const [key, take] of Object.entries(SETTINGS)) {
    const value = entries.get(key)?.value;
    if (!value) continue;
    try {
      take(value);
    } catch (error) {
      debugLog(`${key} can't be read`, error);
    }
  }
}
