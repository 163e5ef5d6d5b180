/*
 * Builds a mini-app that shows the page elements one by one, each drawn live above its own source.
 * The families of pieces become one page each, and the start page lists them with rows that push
 * the family's code. Pieces that fill a whole screen get a further page, opened by a button on
 * their family's page. A small fragment page and the function 'pieces.weather' are there for
 * samples that need another page or an answer from the platform.
 */
import { button, card, column, computed, gap, page, small, text } from '../elements';
import type { Element, MiniApp, MiniPage } from '../MiniApp';
import { boxes } from './boxes';
import { colours } from './colours';
import { type Family, families as others, type Piece } from './pieces';

/**
 * These two join here because their files import helpers from pieces.ts and call them while
 * loading. If pieces.ts imported them in turn, the modules would form a circle, and a helper could
 * be called before it exists. The order is that of the menu.
 */
const families = [...others, boxes, colours];

/**
 * Texts that the samples name with a leading "%". Every family page and every whole page receives
 * them all, so a sample may use any of these keys; a new key in a sample needs an entry here.
 */
const TEXTS = {
  HELLO: { fr: 'Bonjour', en: 'Hello' },
  ODD: { fr: 'impair', en: 'odd' },
  AMOUNT: { fr: 'Montant', en: 'Amount' },
  DAY: { fr: 'Jour', en: 'Day' },
  WEEK: { fr: 'Semaine', en: 'Week' },
  AGREE: { fr: 'J’accepte', en: 'I agree' },
  ALERTS: { fr: 'Me prévenir', en: 'Notify me' },
  TOWN: { fr: 'Ville', en: 'Town' },
  OPEN: { fr: 'Ouvrir', en: 'Open' },
  DELAY: { fr: '1,5 s', en: '1.5 s' },
  SUM: { fr: '1 500', en: '1,500' },
  PHOTOS: { fr: 'Photos', en: 'Pictures' },
};

/** The source that draws a piece, below the piece itself. */
function pieceCard({ sample, kind, page }: Piece, index: number): Element {
  // A form is only the wrapper a field needs in order to work, so the heading and the source show
  // the field inside it. The sample that is drawn keeps its form.
  const shown = sample.type === 'Form' ? (sample.child as Element) : sample;
  // JSON leaves out attributes that are undefined, so a box made with width: undefined shows no
  // width in its source.
  const source = JSON.stringify(shown, null, 2);
  // The key built from index must be the one that familyPage gives to this piece's description.
  // The page taken from the piece hides the imported page builder within this function.
  return column(
    card(
      column(
        text(kind ?? shown.type, { fontWeight: 'bold', fontSize: 16 }),
        small(`%ABOUT_${index}`),
        gap(16),
        page ? button('%OPEN', `push('${page}', {})`, { fill: 'outline' }) : sample,
        gap(16),
        {
          type: 'Container',
          color: 'theme:onSurface:0.05',
          padding: '12,8,12,8',
          shape: { borderRadius: '8,8,8,8' },
          child: text(source, { fontFamily: 'monospace', fontSize: 11 }),
        },
      ),
    ),
    gap(12),
  );
}

/**
 * Since map hands pieceCard the position as its second argument, card 0 asks for %ABOUT_0, card 1
 * for %ABOUT_1, and so on.
 */
function familyPage({ code, title, pieces }: Family): MiniPage {
  // Uses the same positions as the cards below, so inserting or moving a piece renumbers key and
  // card together.
  const abouts = pieces.map(({ about }, index) => [`ABOUT_${index}`, about]);
  // Later spreads win, so a key named TITLE or ABOUT_0 in the shared texts would be replaced here.
  return {
    code,
    name: title.en,
    texts: { ...TEXTS, TITLE: title, ...Object.fromEntries(abouts) },
    screen: page('%TITLE', column(...pieces.map(pieceCard))),
  };
}

/**
 * Pieces without a page yield an empty list and drop out. The others are opened under the same
 * code that their button pushes, with the sample itself as the screen.
 */
const wholePages: MiniPage[] = families
  .flatMap(({ pieces }) => pieces)
  .flatMap(({ page, sample }) =>
    page ? [{ code: page, name: sample.type, texts: TEXTS, screen: sample }] : [],
  );

/**
 * Counts on from the number it is given. With start at 5, init sets both the output and the state
 * to 5, and a tap makes both 6. The output is set in init as well, so that the page around it can
 * read a number before the first tap; the state is what the button's label reads.
 */
const fragment: MiniPage = {
  code: 'PIECES_FRAGMENT',
  name: 'Counter',
  init: "OUTPUT['n'] = INPUT['start']; stateSet('n', INPUT['start'])",
  screen: {
    type: 'Stated',
    child: {
      type: 'ZButton',
      text: computed("'n = ' + stateGet('n')"),
      click_event: "OUTPUT['n'] = stateGet('n') + 1; stateSet('n', OUTPUT['n'])",
    },
  },
};

/** Every piece of which pages can be made, each with its source. */
export const allPieces: MiniApp = {
  code: 'ALL_PIECES',
  name: 'All pieces',
  title: { fr: 'Toutes les pièces', en: 'All pieces' },
  texts: {
    TITLE: { fr: 'Toutes les pièces', en: 'All pieces' },
    ...Object.fromEntries(families.map(({ code, title }) => [code, title])),
  },
  screen: page(
    '%TITLE',
    card(
      column(
        ...families.map(({ code, icon }) => ({
          type: 'ListTile',
          leading: { type: 'IonIcon', data: icon, fill: 'outline' },
          title: text(`%${code}`),
          trailing: { type: 'IonIcon', data: 'chevron-forward', size: 18 },
          click_event: `push('${code}', {})`,
        })),
      ),
      '0,8,0,8',
    ),
  ),
  pages: [...families.map(familyPage), ...wholePages, fragment],
  functions: { 'pieces.weather': () => ({ town: 'Maun', degrees: 31 }) },
};
