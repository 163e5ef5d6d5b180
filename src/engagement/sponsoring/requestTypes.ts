import { configValue } from '../../backend/configValue';
import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { type Fields, readRows, textOf } from '../../core/values/fieldReaders';
import { inTime } from '../../core/values/inTime';

/** A kind of invitation. */
export interface RequestType {
  /** Such as "SPONSORING" or "REACTIVATION". */
  key: string;
  label: string;
}

const SETTING = 'SPONSORING_TAB_LIST';

/** Those that the operator offers. Without any there is only the invitation of newcomers. */
export async function fetchRequestTypes(): Promise<readonly RequestType[]> {
  const list = configValue(SETTING, 'text') ?? (await inTime(fetchRemoteConfig(SETTING)))?.value;
  try {
    return list ? readRows(JSON.parse(list), readType) : [];
  } catch (error) {
    debugLog('The kinds of invitation can not be read', error);
    return [];
  }
}

function readType({ key, label, value }: Fields): RequestType | undefined {
  const [code, name] = [textOf(value), textOf(key)];
  if (!code || !name) return undefined;
  return { key: code, label: translate(name, { fallbackKey: textOf(label) }) };
}
