import { type Fields, isTrue, numberOf, textOf } from '../../core/values/fieldReaders';

/** Something of the e-sports corner to open. */
export interface SportsOffer {
  image: string;
  /** A text's key, or the text itself. */
  title: string;
  /** Stands in for a key without a text. */
  label?: string;
  /** Without one it leads to the live channels. */
  link?: string;
  /** Its page wants to know who comes. */
  addQueryParams: boolean;
  weight: number;
}

export function readSportsOffer(row: Fields): SportsOffer | undefined {
  const title = textOf(row.title);
  if (!title) return undefined;
  return {
    title,
    image: textOf(row.image) ?? '',
    label: textOf(row.label),
    link: textOf(row.link),
    addQueryParams: isTrue(row.addQueryParams),
    weight: numberOf(row.weight) ?? 0,
  };
}
