export function isWebPage(address: string): boolean {
  try {
    return /^https?:$/.test(new URL(address).protocol);
  } catch {
    // Not even an address.
    return false;
  }
}
