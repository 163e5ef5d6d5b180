/** Links come from advertisements and answers too: one that runs a script or opens any other app must not get through. */
const SCHEMES = new Set(['https:', 'http:', 'tel:', 'sms:', 'mailto:', 'market:']);

/** Hands a link to the phone: its browser, dialler, mail or store. False when it may not be opened. */
export function openOutside(link: string): boolean {
  const scheme = /^[a-z][a-z\d+.-]*:/i.exec(link)?.[0].toLowerCase() ?? '';
  if (!SCHEMES.has(scheme)) return false;
  const anchor = document.createElement('a');
  anchor.href = link;
  anchor.rel = 'noopener noreferrer';
  if (scheme.startsWith('http')) anchor.target = '_blank';
  anchor.click();
  return true;
}
