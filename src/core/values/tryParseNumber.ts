const NUMBER = /^[-+]?(\d+(\.\d*)?|\.\d+)(e[-+]?\d+)?$/i;

/** The number that a text spells, with a point as decimal sign; nothing for any other text, the empty one included. */
export function tryParseNumber(text: string): number | undefined {
  const number = NUMBER.test(text.trim()) ? Number(text) : Number.NaN;
  // A link's "1e999" would be infinite.
  return Number.isFinite(number) ? number : undefined;
}

export function parseNumber(text: string): number {
  const number = tryParseNumber(text);
  if (number === undefined) throw new SyntaxError(text);
  return number;
}
