const APP = 'Yondo';

/** Names a page, and the document with it, after the page's heading: a screen reader says so what has opened. */
export function nameAfterHeading(page: HTMLElement): void {
  const heading = page.querySelector('h1')?.textContent ?? '';
  const title = heading ? `${heading} – ${APP}` : APP;
  if (page.ariaLabel !== heading) page.ariaLabel = heading;
  if (document.title !== title) document.title = title;
}
