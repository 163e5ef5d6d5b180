import { numberOf, readRows, textOf } from '../../core/values/fieldReaders';
import type { IdDocumentType } from '../answers/IdDocumentType';

/** A kind of document in the older form, which may ask for the holder's national number (NINA) as well. */
export interface StepperDocumentType extends IdDocumentType {
  withNina: boolean;
  ninaRegex?: string;
}

/** Its number is the national number itself. */
export const NINA_CARD = 'NINA';

/** For an operator that has set no kinds. */
export const VOTER_CARD: StepperDocumentType = {
  code: 'ccc',
  label: 'Carte Electoral',
  maxPiece: 1,
  withNina: false,
};

/** The form offers only the kinds from which the national number is known. */
export function readOfferedTypes(rows: readonly unknown[]): readonly StepperDocumentType[] {
  const types = readRows(rows, ({ code, label, maxPiece, regex, ninaRegex, withNina }) => {
    const [known, name] = [textOf(code), textOf(label)];
    if (!known || !name) return undefined;
    return {
      code: known,
      label: name,
      maxPiece: numberOf(maxPiece) ?? 1,
      regex: textOf(regex),
      ninaRegex: textOf(ninaRegex),
      withNina: withNina === true,
    };
  });
  return types.filter(({ withNina }) => withNina);
}
