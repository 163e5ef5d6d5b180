/**
 * The operator's own, as the customer has just typed it: right, but it opens nothing until another takes its place. It
 * goes along to the page where that is done, and ends with that page: later somebody else may hold the phone.
 */
export class PinToReplace {
  constructor(readonly pin: string) {}
}
