export const HOME_CODE = '267';

/** How a mobile number goes on after its calling code. The tests tell when a country opens new ones. */
const MOBILES: Readonly<Record<string, RegExp>> = {
  '27': /^[1-8]\d{8}$/,
  '223': /^(2001|2079|217\d|[5-9]\d{3})\d{4}$/,
  '233': /^[25]\d{8}$/,
  '234': /^[789][012]\d{8}$/,
  '254': /^[17]\d{8}$/,
  '255': /^[67]\d{8}$/,
  '256': /^7\d{8}$/,
  '260': /^[579][5-9]\d{7}$/,
  '263': /^7\d{8}$/,
  '264': /^(60|8[1-5])\d{7}$/,
  '265': /^(111|[2378]\d\d|9[89]\d)\d{6}$/,
  '267': /^7\d{7}$/,
};

const HOME_LANDLINE = /^[2-6]\d{6}$/;

/** Without the blanks, dashes, brackets and invisible marks that people and phones put in. "00267 71-00-00-02" is "+26771000002". */
export function cleanNumber(text: string): string {
  return text
    .replace(/^\s*tel:/i, '')
    .replace(/[^\p{L}\d+]/gu, '')
    .replace(/^00+/, '+');
}

/** A number as it is held everywhere: without its country's code, nor the 0 that some countries dial instead. */
export function nationalNumber(text: string, callingCode = HOME_CODE): string {
  const number = cleanNumber(text);
  const mobile = MOBILES[callingCode];
  const isDialled = number.startsWith(`+${callingCode}`);
  const given = isDialled ? number.slice(callingCode.length + 1) : number;
  // Elsewhere a first 0 may be part of the number, and who knows whether the first digits are the code.
  if (!mobile) return given;
  const digits = given.replace(/^0/, '');
  const rest = digits.replace(new RegExp(`^${callingCode}0?`), '');
  const isWhole = (it: string) => mobile.test(it) || (callingCode === HOME_CODE && isLandline(it));
  return !isDialled && !isWhole(digits) && isWhole(rest) ? rest : digits;
}

/** Whether a number says by itself that it belongs to a country: after "+" or "00", or with too many digits to mean anything else. */
export function namesCountry(text: string, callingCode: string): boolean {
  const number = cleanNumber(text);
  if (number.startsWith('+')) return number.startsWith(`+${callingCode}`);
  const digits = number.replace(/^0/, '');
  return digits.startsWith(callingCode) && isMobile(digits.slice(callingCode.length), callingCode);
}

/** Whether a number from home is too short, its country's code aside. Landlines are whole with fewer digits. */
export function lacksDigits(text: string, length: number): boolean {
  const digits = nationalNumber(text);
  return !isLandline(digits) && digits.replace(new RegExp(`^${HOME_CODE}`), '').length < length;
}

export function isLandline(national: string): boolean {
  return HOME_LANDLINE.test(national);
}

/** Whether a country has such a mobile number; a country that we don't know may have any. */
export function isMobile(national: string, callingCode = HOME_CODE): boolean {
  return (MOBILES[callingCode] ?? /^\d+$/).test(national);
}
