/** Where customers come to rest: nothing is begun there that a restart could lose. */
export function isRestingPlace(address = ''): boolean {
  return /^\/(home|welcome)\/?(\?|$)/.test(address);
}

/** The rooms for money and for the customer's line only lead on: whoever comes from there has begun nothing, either. */
export function isNothingBegun(address = ''): boolean {
  return isRestingPlace(address) || /^\/(zmy|telco)\/?(\?|$)/.test(address);
}
