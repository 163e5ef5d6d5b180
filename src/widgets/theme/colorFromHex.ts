/**
 * Reads a colour as the operator's configuration writes it, "#c60", "cc6600" or, with its opacity in front,
 * "#80cc6600", and gives it as a style sheet takes it. Fails on anything that is no number.
 */
export function colorFromHex(text: string): string;
export function colorFromHex(text: string | undefined): string | undefined;
export function colorFromHex(text: string | undefined): string | undefined {
  if (text === undefined) return undefined;
  const digits = text.replaceAll('#', '');
  if (!/^[\da-f]+$/i.test(digits)) throw new Error(`"${text}" is no colour`);
  const [alpha, rgb] = splitAlpha(digits.length === 3 ? digits.replace(/./g, '$&$&') : digits);
  return `#${rgb}${alpha === 'ff' ? '' : alpha}`;
}

function splitAlpha(digits: string): [alpha: string, rgb: string] {
  const argb = (digits.length === 6 ? `ff${digits}` : digits.padStart(8, '0')).toLowerCase().slice(-8);
  return [argb.slice(0, 2), argb.slice(2)];
}
