/** The PIN was right, but it is the operator's, the same for all new accounts: the customer has to choose one first. */
export function wantsOwnPin(refusal: string): boolean {
  return /MUST_CHANGE_PIN|CODE:00359/.test(refusal);
}
