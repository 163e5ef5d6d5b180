import { type Fields, numberOf, textOf } from '../../../core/values/fieldReaders';

/** An agency where an order can be fetched. */
export interface CollectPoint {
  id: number;
  name: string;
  ville: string;
  adresse: string;
  region?: string;
  tel?: string;
  /** Its post box. */
  bp?: string;
}

export function readCollectPoint(row: Fields): CollectPoint | undefined {
  const [id, name, ville, adresse] = [
    numberOf(row.id),
    textOf(row.name),
    textOf(row.ville),
    textOf(row.adresse),
  ];
  if (id === undefined || !name || !ville || !adresse) return undefined;
  return { id, name, ville, adresse, region: textOf(row.region), tel: textOf(row.tel), bp: textOf(row.bp) };
}
