const TURNING_MARKS = /[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/g;

/** Without the marks that turn the direction of reading: behind a name with one, a number reads as somebody else's. */
export function straightText(text: string): string {
  return text.replace(TURNING_MARKS, '');
}
