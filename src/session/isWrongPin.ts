/** Whether that is what the back end says, in an error or in an answer. */
export function isWrongPin(refusal: unknown): boolean {
  return String(refusal).includes('INVALID_PIN');
}
