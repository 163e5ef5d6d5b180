import { debugLog } from '../../core/debugLog';
import { type Fields, fieldsOf, textOf } from '../../core/values/fieldReaders';
import type { IdDocumentType } from '../answers/IdDocumentType';
import type { NameValueOption } from '../answers/NameValueOption';

/** The lists that the back end sends: [ours, its own, the fields with the name and the value]. */
const CHOICES = [
  ['civilities', 'civilite', 'nom', 'valeur'],
  ['maritalStatuses', 'status familiale', 'nom', 'valeur'],
  ['incomeSources', 'incomeSource', 'nom', 'valeur'],
  ['professions', 'occupation', 'nom', 'valeur'],
  ['cities', 'regions', 'region', 'region'],
  ['nationalities', 'pays', 'paysEn', 'code'],
  ['annualIncomes', 'annualIncomes', 'nom', 'valeur'],
  ['genders', 'gender', 'nom', 'valeur'],
] as const;

export type ChoiceList = (typeof CHOICES)[number][0];

/** What the registration form offers to choose from. */
export type FormOptions = Record<ChoiceList, readonly NameValueOption[]> & {
  documentTypes: readonly IdDocumentType[];
};

/** From the first list on that can't be read, the rest stays empty. */
export function readFormOptions(answer: unknown): FormOptions {
  const options: FormOptions = {
    documentTypes: [],
    civilities: [],
    maritalStatuses: [],
    incomeSources: [],
    professions: [],
    cities: [],
    nationalities: [],
    annualIncomes: [],
    genders: [],
  };
  const rowsOf = (key: string) => {
    const rows = fieldsOf(answer)[key];
    if (!Array.isArray(rows)) throw new TypeError(`"${key}" is no list`);
    return rows.map(fieldsOf);
  };
  try {
    options.documentTypes = rowsOf('piece').map(readDocumentType);
    for (const [list, key, name, value] of CHOICES) {
      options[list] = rowsOf(key).map((row) => ({ name: given(row[name]), value: given(row[value]) }));
    }
    options.genders = options.genders.map(({ name, value }) => ({
      name,
      value: value === '1' ? 'male' : 'female',
    }));
  } catch (error) {
    debugLog('The form lacks some of its lists', error);
  }
  return options;
}

function readDocumentType({ valeur, nom, max, pattern }: Fields): IdDocumentType {
  if (!Number.isInteger(max)) throw new TypeError('A document does not say how many pictures it needs');
  return { code: given(valeur), label: given(nom), maxPiece: Number(max), regex: textOf(pattern) };
}

function given(value: unknown): string {
  const text = textOf(value);
  if (text === undefined) throw new TypeError('A choice lacks its name or its value');
  return text;
}
