import type { CountryEntry } from '../../../backend/config/parseCorridors';
import { configValue } from '../../../backend/configValue';
import { fetchRemoteConfig } from '../../../backend/fetchRemoteConfig';
import { readPattern } from '../../../core/values/readPattern';
import { homeCorridor } from '../../../widgets/contacts/corridors';

export const HOME_NUMBERS = '^((0|[+])?267)?([7]([0-9]){7})$';
const CONTACT_NUMBERS = '(^((0+|\\+)223)?([78569][0-9]{7})$)';

export function isHomeNumber(number: string): boolean {
  return patternOf('LOCAL_MSISDN_REGEXP', HOME_NUMBERS).test(number);
}

/** Which numbers belong to other networks; nothing while the operator's answer can't be had. */
export async function loadTnoConfig(): Promise<RegExp | undefined> {
  const key = 'NO_CORVANE_REGEXP';
  return readPattern(configValue(key, 'text') ?? (await fetchRemoteConfig(key))?.value);
}

/** Which numbers of the address book can be sent money at all. */
export function msisdnPattern(corridors: readonly CountryEntry[]): string {
  const abroad = corridors.filter(({ initial }) => initial !== homeCorridor.initial);
  const dialled = abroad.map(({ initial }) => `^(0+|\\+)${initial}`);
  return [patternOf('PATTERN', CONTACT_NUMBERS).source, ...dialled].join('|');
}

function patternOf(key: string, defaultPattern: string): RegExp {
  return readPattern(configValue(key, 'text', defaultPattern)) ?? new RegExp(defaultPattern);
}
