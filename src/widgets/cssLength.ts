/** Numbers are pixels; a text is a length as a style sheet writes it. */
export type Length = number | string;

export function cssLength(length: Length | undefined): string | undefined {
  return typeof length === 'number' ? `${length}px` : length;
}
