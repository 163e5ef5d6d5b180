import type { ApiClient } from '../../../backend/ApiClient';
import { fetchRemoteConfig } from '../../../backend/fetchRemoteConfig';
import { type Fields, numberOf, readRows, textOf } from '../../../core/values/fieldReaders';

export interface Bonus {
  code?: string;
  /** A text, or the key of one. */
  title: string;
  /** Unknown where the operator has a single bonus: then there is nothing to tell apart. */
  amount?: number;
}

/** What the customer may give away. */
export async function loadBonuses(api: ApiClient): Promise<readonly Bonus[]> {
  const ids = (await fetchRemoteConfig('BONUS_WALLET_IDS'))?.value ?? '6;197';
  const codes = ids.split(';').filter(Boolean);
  if (codes.length === 1) return [{ code: codes[0], title: '' }];
  return readRows(await api.getJson('/bonusState'), readBonus);
}

function readBonus({ code, amount, title }: Fields): Bonus | undefined {
  const held = numberOf(amount);
  return held === undefined ? undefined : { code: textOf(code), title: textOf(title) ?? '', amount: held };
}
