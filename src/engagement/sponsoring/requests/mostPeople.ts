import { configValue } from '../../../backend/configValue';
import { parseKeyValueList } from '../../../core/values/parseKeyValueList';

const DEFAULT_MOST = 20;

/** How many people one request may be for. The operator's text reads "sponsoring:5;reactivation:3". */
export function mostPeople(kind: 'sponsoring' | 'reactivation'): number {
  const most = String(parseKeyValueList(configValue('SPONSORSHIP_BOUNDS', 'text', ''))[kind]);
  return /^\d+$/.test(most) ? Number(most) : DEFAULT_MOST;
}
