/** The text of a field and where its caret stands. */
export interface TextEdit {
  text: string;
  caret: number;
}

const DIGIT_PLACES = /[0#]/;

/** Writes digits into a mask such as "00-00-00-00": 0 and # take a digit, everything else is put in as it stands. */
export function maskText(mask: string, text: string): string {
  const digits = digitsOf(text);
  let written = '';
  let used = 0;
  for (const sign of mask) {
    if (used === digits.length) break;
    written += DIGIT_PLACES.test(sign) ? digits[used++] : sign;
  }
  return written;
}

/**
 * What a field shows after the customer has edited it. The caret stays behind the digit that it stood behind, and
 * deleting a sign of the mask takes the digit beside it, as if the sign weren't there.
 */
export function maskEdit(mask: string, before: TextEdit, after: TextEdit): TextEdit {
  let digits = digitsOf(after.text);
  let behind = digitsOf(after.text.slice(0, after.caret)).length;
  const onlySignsWent = after.text.length < before.text.length && digits === digitsOf(before.text);
  if (onlySignsWent) {
    if (after.caret < before.caret) behind--;
    digits = digits.slice(0, Math.max(behind, 0)) + digits.slice(behind + 1);
  }
  return { text: maskText(mask, digits), caret: maskText(mask, digits.slice(0, Math.max(behind, 0))).length };
}

function digitsOf(text: string): string {
  return text.replace(/\D/g, '');
}
