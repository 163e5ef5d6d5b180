import { scriptHost } from '../scriptHost';

/** The language tag for a locale as scripts name it ("fr_FR"); without one, that of the app's screen. */
export function localeTag(locale?: string): string | undefined {
  return (locale ?? scriptHost.locale())?.replaceAll('_', '-');
}
