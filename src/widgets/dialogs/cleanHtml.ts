import { followOutsideLink } from './followOutsideLink';

const TAGS = [
  ...[
    'a',
    'b',
    'blockquote',
    'br',
    'div',
    'em',
    'h1',
    'h2',
    'h3',
    'h4',
    'h5',
    'h6',
    'hr',
    'i',
    'li',
    'ol',
    'p',
  ],
  ...['small', 'span', 'strong', 'sub', 'sup', 'table', 'tbody', 'td', 'th', 'thead', 'tr', 'u', 'ul'],
];

/** Web pages, mail, phone numbers and the app's own pages. */
const LINKS = /^(https?:\/\/|mailto:|tel:|\/(?![/\\]))/i;

/** What is left of a formatted text from outside: text, its structure, class names and links. */
export async function cleanHtml(html: string): Promise<DocumentFragment> {
  const { default: purifier } = await import('dompurify');
  const clean = purifier.sanitize(html, {
    ALLOWED_TAGS: TAGS,
    ALLOWED_ATTR: ['class', 'href', 'colspan', 'rowspan'],
    ALLOWED_URI_REGEXP: LINKS,
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
    RETURN_DOM_FRAGMENT: true,
  }) as DocumentFragment;
  for (const link of clean.querySelectorAll<HTMLAnchorElement>('a[href]')) {
    link.addEventListener('click', (event) => {
      event.preventDefault();
      void followOutsideLink(link.getAttribute('href') ?? '');
    });
  }
  return clean;
}

/** Only its words, for when the code that cleans can't be had. */
export function plainText(html: string): HTMLElement {
  const parted = html.replace(/<\/(p|div|li|tr|h\d)>|<br/gi, '\n$&');
  const words = document.createElement('div');
  words.style.whiteSpace = 'pre-line';
  words.textContent = new DOMParser().parseFromString(parted, 'text/html').body.textContent.trim();
  return words;
}
