import { twoLetterCountry } from './countryCodes';
import { greyOf } from './zone/GreyPicture';
import { readZone, type Zone } from './zone/readZone';

/** What an identity card or passport says, in the form's own words. What could not be read is "". */
export interface IdentityCard {
  lastName: string;
  firstName: string;
  gender: 'male' | 'female' | '';
  /** The country's code of two letters. */
  nationality: string;
  /** Of the person where the document has it, else of the document. */
  idnumber: string;
  /** "dd/MM/yyyy", as the expiry date. */
  dateOfbirth: string;
  idExpiryDate: string;
  /** Names have no check digit: false when a letter of theirs may be wrong. */
  hasClearNames: boolean;
}

const LARGEST = 1600;

/** Nothing when the picture shows no document, or not clearly enough. */
export function readCard(picture: ImageBitmap, today: Date): IdentityCard | undefined {
  const scale = Math.min(1, LARGEST / Math.max(picture.width, picture.height));
  const [width, height] = [Math.round(picture.width * scale), Math.round(picture.height * scale)];
  const pen = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true });
  if (!pen) throw new Error('This browser draws only on the page');
  pen.drawImage(picture, 0, 0, width, height);
  const zone = readZone(greyOf(pen.getImageData(0, 0, width, height)));
  return zone && cardOf(zone, today);
}

export function cardOf({ lines, format: { fields }, hasClearNames }: Zone, today: Date): IdentityCard {
  const read = (field: keyof typeof fields) => {
    const [line, from, to] = fields[field];
    return lines[line]!.slice(from, to).replace(/<+$/, '');
  };
  const [lastName = '', firstName = ''] = read('names')
    .split('<<')
    .map((name) => name.replaceAll('<', ' ').trim());
  return {
    lastName,
    firstName,
    gender: GENDERS[read('sex')] ?? '',
    nationality: twoLetterCountry(read('nationality')) ?? '',
    idnumber: (read('personalNumber') || read('number')).replaceAll('<', ''),
    dateOfbirth: readDate(read('birth'), today.getFullYear() % 100),
    idExpiryDate: readDate(read('expiry'), 99),
    hasClearNames,
  };
}

const GENDERS: Readonly<Record<string, IdentityCard['gender']>> = { M: 'male', F: 'female' };

/** Documents leave the century out: years after `lastYear` belong to the last one. */
function readDate(text: string, lastYear: number): string {
  const [, year, month, day] = /^(\d\d)(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])$/.exec(text) ?? [];
  if (!year) return '';
  return `${day}/${month}/${Number(year) > lastYear ? 19 : 20}${year}`;
}
