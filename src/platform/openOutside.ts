/** Links come from advertisements and answers too: one that runs a script or opens any other app must not get through. */
const SCHEMES = new Set(['https:', 'http:', 'tel:', 'sms:', 'mailto:', 'market:']);

export function isForOutside(link: string): boolean {
  return SCHEMES.has(schemeOf(link));
}

/** Hands a link to the phone: its browser, dialler, mail or store. False when it may not be opened. */
export function openOutside(link: string): boolean {
  if (!isForOutside(link)) return false;
  const anchor = document.createElement('a');
  anchor.href = link;
  anchor.rel = 'noopener noreferrer';
  if (schemeOf(link).startsWith('http')) anchor.target = '_blank';
  anchor.click();
  return true;
}

function schemeOf(link: string): string {
  return /^[a-z][a-z\d+.-]*:/i.exec(link)?.[0].toLowerCase() ?? '';
}
