/** Where customers come to rest: nothing is begun there that a restart could lose. */
export function isRestingPlace(address = ''): boolean {
  return /^\/(home|welcome)\/?(\?|$)/.test(address);
}
