/** Whether that is what the back end says, in an error or in an answer, with "CODE:" or without. */
export function isWrongPin(refusal: unknown): boolean {
  return /INVALID_PIN/i.test(String(refusal));
}
