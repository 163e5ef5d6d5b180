/** A text that was encoded for an address, "a%20b". A stray "%" stays as it is. */
export function decodeText(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
