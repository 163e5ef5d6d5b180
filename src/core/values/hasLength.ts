/** Whether a value counts as given: 0, false and an empty list do, a blank text and the words "null" and "undefined" don't. */
export function hasLength(value: unknown): boolean {
  if (typeof value !== 'string') return value !== null && value !== undefined;
  const text = value.trim().toLowerCase();
  return text !== '' && text !== 'null' && text !== 'undefined';
}

export function isBlankText(text: string | null | undefined): boolean {
  return (text ?? '').trim() === '';
}
