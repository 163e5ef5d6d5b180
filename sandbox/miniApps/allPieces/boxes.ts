/*
 * Shows the elements that place, clip, scale, hide or layer a single thing, using coloured boxes
 * as their content. Each sample goes through piece, which pairs it with its two descriptions, and
 * the finished family is exported for the mini-app's menu and pages. Boxes are 48 by 48 unless
 * told otherwise; where the surrounding element should decide, as in AspectRatio, width and height
 * are passed as undefined to take those defaults away. With a ratio of 4, a box 200 wide then
 * becomes 50 high.
 */
import { row, text } from '../elements';
import type { Element } from '../MiniApp';
import { BLUE, box, type Family, GREEN, ORANGE, piece } from './pieces';

/**
 * Gives a centred box a tinted area of fixed height, so that there is visible room around it: 72
 * high around a box of 48 leaves 12 above and 12 below. As the sample then starts with a
 * Container, its piece has to name 'Center' as its kind, or the card's heading would read
 * "Container". The frame is part of the sample, so it appears in the printed source too. The
 * hidden box further down names its kind for the same reason, since a row stands around it.
 */
const frame = (child: Element): Element => ({
  type: 'Container',
  color: 'theme:onSurface:0.05',
  height: 72,
  child,
});

/** Boxes that each do one thing to what they hold. */
export const boxes: Family = {
  code: 'PIECES_BOXES',
  title: { fr: 'Boîtes et couches', en: 'Boxes and layers' },
  icon: 'layers',
  pieces: [
    piece('Place un élément dans l’espace libre.', 'Places an element in the free room.', {
      type: 'Align',
      alignment: 'bottomRight',
      child: box(ORANGE),
    }),
    piece(
      'Place un élément au milieu.',
      'Places an element in the middle.',
      frame({ type: 'Center', child: box(ORANGE) }),
      'Center',
    ),
    piece('De l’espace autour d’un élément.', 'Room around an element.', {
      type: 'Padding',
      padding: '32,8,0,8',
      child: box(BLUE),
    }),
    piece('Pose les éléments l’un sur l’autre.', 'Lays elements upon each other.', {
      type: 'Stack',
      children: [
        box(ORANGE, { width: 160, height: 96 }),
        { type: 'Positioned', right: 8, bottom: 8, child: box(BLUE, { width: 32, height: 32 }) },
      ],
    }),
    piece('Montre un seul de ses éléments.', 'Shows one of its elements only.', {
      type: 'IndexedStack',
      index: 1,
      children: [box(ORANGE), box(GREEN)],
    }),
    piece(
      'Cache un élément, ici une boîte orange, qui reste là pour les scripts.',
      'Hides an element, here an orange box, which stays there for scripts.',
      row({ type: 'Offstage', child: box(ORANGE) }, box(BLUE)),
      'Offstage',
    ),
    piece('Va à la ligne quand la place manque.', 'Starts a new line when there is no more room.', {
      type: 'Wrap',
      spacing: 8,
      runSpacing: 8,
      children: [ORANGE, BLUE, GREEN].map((color) => box(color, { width: 120 })),
    }),
    piece('Des pages à faire glisser.', 'Pages to swipe through.', {
      type: 'PageView',
      children: [ORANGE, BLUE, GREEN].map((color) => box(color, { width: undefined, height: 72 })),
    }),
    piece('Défile quand la place manque.', 'Scrolls when there is no more room.', {
      type: 'SingleChildScrollView',
      scrollDirection: 'horizontal',
      child: box(GREEN, { width: 900 }),
    }),
    piece('Laisse voir ce qui est derrière.', 'Lets shine through what lies behind.', {
      type: 'Opacity',
      opacity: 0.3,
      child: box(ORANGE),
    }),
    piece('Arrondit les coins.', 'Rounds the corners.', {
      type: 'ClipRRect',
      borderRadius: '24:24,24:24,0:0,0:0',
      child: box(BLUE),
    }),
    piece('Garde ses proportions.', 'Keeps its proportions.', {
      type: 'AspectRatio',
      aspectRatio: 4,
      child: box(GREEN, { width: undefined, height: undefined }),
    }),
    piece('Ne dépasse pas une taille.', 'Grows up to a size.', {
      type: 'LimitedBox',
      maxWidth: 160,
      child: text('Gaborone, Francistown, Maun, Kasane, Serowe, Palapye'),
    }),
    piece('Tourne son élément.', 'Turns its element.', {
      type: 'RotatedBox',
      quarterTurns: 1,
      child: text('90°'),
    }),
    piece(
      'Vient d’autres applications, et ne change rien ici.',
      'Comes from other apps, and changes nothing here.',
      {
        type: 'SafeArea',
        child: box(BLUE),
      },
    ),
    piece('Garde la place de ce qui viendra.', 'Keeps room for what is to come.', {
      type: 'Placeholder',
      fallbackHeight: 48,
    }),
  ],
};
