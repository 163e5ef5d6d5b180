const IMAGES = '/assets/v1/images/';

/**
 * The address of a picture that is named by a data URL, a web address, a path among the app's own files or a bare file
 * name. Names come from outside too: one that climbs out of its folder has no address.
 */
export function imageProviderFor(source: string): string | null {
  if (/^(data:|blob:|https?:|\/)/.test(source)) return source;
  if (climbsOut(source)) return null;
  return source.startsWith('assets/') ? `/${source}` : IMAGES + source;
}

export function climbsOut(path: string): boolean {
  return path.split(/[/\\]/).includes('..');
}
