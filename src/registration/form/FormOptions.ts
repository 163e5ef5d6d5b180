import { type Fields, fieldsOf, numberOf, partsOf, textOf } from '../../core/values/fieldReaders';
import type { IdDocumentType } from '../answers/IdDocumentType';
import type { NameValueOption } from '../answers/NameValueOption';

/** What the registration form offers to choose from. A row without a name or a value is left out. */
export function readFormOptions(answer: unknown) {
  const lists = fieldsOf(answer);
  const read = (key: string, nameKey = 'nom', valueKey = 'valeur') =>
    partsOf(lists[key], (row): NameValueOption | undefined => {
      const [name, value] = [textOf(row[nameKey]), textOf(row[valueKey])];
      return name && value ? { name, value } : undefined;
    });
  return {
    documentTypes: partsOf(lists.piece, readDocumentType),
    civilities: read('civilite'),
    maritalStatuses: read('status familiale'),
    incomeSources: read('incomeSource'),
    professions: read('occupation'),
    cities: read('regions', 'region', 'region'),
    nationalities: read('pays', 'paysEn', 'code'),
    annualIncomes: read('annualIncomes'),
    genders: read('gender').map(({ name, value }) => ({ name, value: value === '1' ? 'male' : 'female' })),
  };
}

export type FormOptions = ReturnType<typeof readFormOptions>;
export type ChoiceList = Exclude<keyof FormOptions, 'documentTypes'>;

function readDocumentType({ valeur, nom, max, pattern }: Fields): IdDocumentType | undefined {
  const [code, label, maxPiece] = [textOf(valeur), textOf(nom), numberOf(max)];
  return code && label && maxPiece ? { code, label, maxPiece, regex: textOf(pattern) } : undefined;
}
