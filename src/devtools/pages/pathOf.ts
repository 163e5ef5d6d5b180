/** An address without its host. */
export function pathOf(url: string): string {
  return url.replace(/^\w+:\/\/[^/]+/, '');
}
