/**
 * The decimal text of a number with so many digits after the point, halves rounded away from zero. It works on
 * the digits that people see: in binary 1.005 lies below 1.005, and would lose a thebe.
 */
export function roundDecimal(value: number, digits: number): string {
  if (!Number.isFinite(value)) throw new RangeError(`No amount: ${value}`);
  const [whole = '', fraction = ''] = writeOut(Math.abs(value)).split('.');
  const kept = BigInt(whole + fraction.slice(0, digits).padEnd(digits, '0'));
  const rounded = kept + (Number(fraction[digits] ?? 0) >= 5 ? 1n : 0n);
  const text = String(rounded).padStart(digits + 1, '0');
  const point = text.length - digits;
  const sign = value < 0 && rounded > 0n ? '-' : '';
  return sign + (digits ? `${text.slice(0, point)}.${text.slice(point)}` : text);
}

/** A number's digits, without the exponent that very large and very small ones are written with. */
export function writeOut(value: number): string {
  const text = String(value);
  if (!text.includes('e')) return text;
  return value < 1 ? value.toFixed(20) : String(BigInt(value));
}
