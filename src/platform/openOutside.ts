import { isOnOwnSite } from './ownSite';

/** Links come from advertisements and answers too: one that runs a script or opens any other app must not get through. */
export const OUTSIDE_LINKS = /^(https?|tel|sms|mailto|market):/i;

export function isForOutside(link: string): boolean {
  return OUTSIDE_LINKS.test(link);
}

/** What lies above the platform. */
export const outsideHooks = {
  /** Opens one of the app's own pages, which would else start a second copy of the app. Answers whether it is one. */
  openWithin: async (_link: string): Promise<boolean> => false,
  /**
   * Browsers open nothing unless the customer has just tapped something. Asks for that tap and runs `open` within it;
   * answers whether there was one.
   */
  askForTap: async (_link: string, _open: () => void): Promise<boolean> => false,
};

/** "declined" by the customer, who was asked; "forbidden" for a link that may not be opened. */
export type Opening = 'opened' | 'declined' | 'forbidden';

/** Hands a link to the phone: its browser, dialler, mail or store. */
export async function openOutside(link: string): Promise<Opening> {
  return isForOutside(link) ? handOver(link) : 'forbidden';
}

/** These would run or show something within the app, or on the phone's own disk. */
const INSIDE = new Set([
  ...['javascript:', 'vbscript:', 'data:', 'blob:', 'about:'],
  ...['file:', 'filesystem:', 'content:', 'view-source:'],
]);

export const ANY_APP_LINKS = new RegExp(`^(?!${[...INSIDE].join('|')})`, 'i');

/** The same for any app on the phone, such as a chat or a map: only for whom the operator trusts with its pages. */
export async function openAnyApp(link: string): Promise<Opening> {
  try {
    // Read as the browser reads it, which overlooks blanks and line breaks.
    if (INSIDE.has(new URL(link).protocol)) return 'forbidden';
  } catch {
    return 'forbidden';
  }
  return handOver(link);
}

async function handOver(link: string): Promise<Opening> {
  if (isOnOwnSite(link) && (await outsideHooks.openWithin(link))) return 'opened';
  const isTapLongAgo = navigator.userActivation?.isActive === false;
  if (isTapLongAgo) return (await outsideHooks.askForTap(link, () => follow(link))) ? 'opened' : 'declined';
  follow(link);
  return 'opened';
}

function follow(link: string): void {
  const anchor = document.createElement('a');
  anchor.href = link;
  anchor.rel = 'noopener noreferrer';
  if (schemeOf(link).startsWith('http')) anchor.target = '_blank';
  anchor.click();
}

function schemeOf(link: string): string {
  return /^[a-z][a-z\d+.-]*:/i.exec(link)?.[0].toLowerCase() ?? '';
}
