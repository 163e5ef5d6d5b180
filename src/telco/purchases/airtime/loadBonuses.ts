import type { ApiClient } from '../../../backend/ApiClient';
import { fetchRemoteConfig } from '../../../backend/fetchRemoteConfig';
import { type Fields, numberOf, readRows, textOf } from '../../../core/values/fieldReaders';

export interface Bonus {
  /** A text, or the key of one. */
  title: string;
  amount: number;
}

/** What the customer may give away. Nothing where the operator has a single bonus: then there is nothing to tell apart. */
export async function loadBonuses(api: ApiClient): Promise<readonly Bonus[] | undefined> {
  const ids = (await fetchRemoteConfig('BONUS_WALLET_IDS'))?.value ?? '6;197';
  if (ids.split(';').filter(Boolean).length === 1) return undefined;
  return readRows(await api.getJson('/bonusState'), readBonus);
}

function readBonus({ amount, title }: Fields): Bonus | undefined {
  const held = numberOf(amount);
  return held === undefined ? undefined : { title: textOf(title) ?? '', amount: held };
}
