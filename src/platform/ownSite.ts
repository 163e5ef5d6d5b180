/** Whether both addresses lie on one site, however each is written: "https://Corvane.example" is "https://corvane.example/". */
export function isSameSite(one: string, other: string): boolean {
  const site = siteOf(one);
  return site !== undefined && site === siteOf(other);
}

/** Whether an address is on the site from which the app itself comes. */
export function isOnOwnSite(link: string): boolean {
  return isSameSite(link, location.origin);
}

/** Nothing for a route, for what is no address, and for links to other apps, which browsers all call "null". */
function siteOf(address: string): string | undefined {
  try {
    const { origin } = new URL(address);
    return origin === 'null' ? undefined : origin;
  } catch {
    return undefined;
  }
}
