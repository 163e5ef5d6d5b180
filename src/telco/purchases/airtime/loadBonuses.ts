import type { ApiClient } from '../../../backend/ApiClient';
import { configValue } from '../../../backend/configValue';
import { fetchRemoteConfig } from '../../../backend/fetchRemoteConfig';
import { type Fields, isTrue, numberOf, readRows, textOf } from '../../../core/values/fieldReaders';
import { inTime } from '../../../core/values/inTime';

export interface Bonus {
  code?: string;
  /** A text, or the key of one. */
  title: string;
  /** Unknown where the operator has a single bonus: then there is nothing to choose. */
  amount?: number;
  /** Still listed, but nobody can pass it on. */
  isExpired?: boolean;
}

const PATIENCE_MS = 10_000;

/** What the customer may give away. */
export async function loadBonuses(api: ApiClient): Promise<readonly Bonus[]> {
  const codes = (await findCodes()).split(';').filter(Boolean);
  if (codes.length === 1) return [{ code: codes[0], title: '' }];
  return readRows(await inTime(api.getJson('/bonusState'), PATIENCE_MS), readBonus);
}

async function findCodes(): Promise<string> {
  const key = 'BONUS_WALLET_IDS';
  const known = configValue(key, 'text');
  return known ?? (await inTime(fetchRemoteConfig(key)))?.value ?? '6;197';
}

function readBonus({ code, amount, title, expired }: Fields): Bonus | undefined {
  const held = numberOf(amount);
  if (held === undefined) return undefined;
  return { code: textOf(code), title: textOf(title) ?? '', amount: held, isExpired: isTrue(expired) };
}
