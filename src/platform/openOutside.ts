/** Links come from advertisements and answers too: one that runs a script or opens any other app must not get through. */
export const OUTSIDE_LINKS = /^(https?|tel|sms|mailto|market):/i;

export function isForOutside(link: string): boolean {
  return OUTSIDE_LINKS.test(link);
}

/** Hands a link to the phone: its browser, dialler, mail or store. False when it may not be opened. */
export function openOutside(link: string): boolean {
  if (!isForOutside(link)) return false;
  handOver(link);
  return true;
}

/** These would run or show something within the app, or on the phone's own disk. */
const INSIDE = new Set([
  ...['javascript:', 'vbscript:', 'data:', 'blob:', 'about:'],
  ...['file:', 'filesystem:', 'content:', 'view-source:'],
]);

export const ANY_APP_LINKS = new RegExp(`^(?!${[...INSIDE].join('|')})`, 'i');

/** The same for any app on the phone, such as a chat or a map: only for whom the operator trusts with its pages. */
export function openAnyApp(link: string): boolean {
  try {
    // Read as the browser reads it, which overlooks blanks and line breaks.
    if (INSIDE.has(new URL(link).protocol)) return false;
  } catch {
    return false;
  }
  handOver(link);
  return true;
}

function handOver(link: string): void {
  const anchor = document.createElement('a');
  anchor.href = link;
  anchor.rel = 'noopener noreferrer';
  if (schemeOf(link).startsWith('http')) anchor.target = '_blank';
  anchor.click();
}

function schemeOf(link: string): string {
  return /^[a-z][a-z\d+.-]*:/i.exec(link)?.[0].toLowerCase() ?? '';
}
