import { withoutMarkup } from '../../core/values/withoutMarkup';
import { ANY_APP_LINKS, OUTSIDE_LINKS } from '../../platform/openOutside';
import { followOutsideLink } from './followOutsideLink';
import { followOwnLink } from './followOwnLink';

const TAGS = [
  'a b blockquote br caption code dd del details div dl dt em figcaption figure h1 h2 h3 h4 h5 h6 hr i img ins li',
  'mark ol p pre s small span strong sub summary sup table tbody td tfoot th thead tr u ul',
].flatMap((line) => line.split(' '));

/** Whatever `followOutsideLink` opens: the app's own pages, and what the phone takes. */
const LINKS = new RegExp(`${OUTSIDE_LINKS.source}|^/(?![/\\\\])`, 'i');

/** The operator's texts ask for colours by these names. With others a text could borrow the looks of the app itself. */
const CLASSES = ['primary', 'tertiary'];

/** What is left of a formatted text from outside: text, its structure and colours, pictures and links. */
export async function cleanHtml(html: string, isOwn = false): Promise<DocumentFragment> {
  const { default: purifier } = await import('dompurify');
  const clean = purifier.sanitize(html, {
    ALLOWED_TAGS: TAGS,
    ALLOWED_ATTR: ['alt', 'class', 'colspan', 'height', 'href', 'rowspan', 'src', 'title', 'width'],
    ALLOWED_URI_REGEXP: isOwn ? ANY_APP_LINKS : LINKS,
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
    RETURN_DOM_FRAGMENT: true,
  }) as DocumentFragment;
  for (const coloured of clean.querySelectorAll('[class]')) {
    const names = [...coloured.classList].filter((name) => CLASSES.includes(name));
    if (names.length > 0) coloured.className = names.join(' ');
    else coloured.removeAttribute('class');
  }
  const follow = isOwn ? followOwnLink : followOutsideLink;
  for (const link of clean.querySelectorAll<HTMLAnchorElement>('a[href]')) {
    link.addEventListener('click', (event) => {
      event.preventDefault();
      void follow(link.getAttribute('href') ?? '');
    });
  }
  return clean;
}

/** Only its words, for when the code that cleans can't be had. */
export function plainText(html: string): HTMLElement {
  const words = document.createElement('div');
  words.style.whiteSpace = 'pre-line';
  words.textContent = withoutMarkup(html);
  return words;
}
