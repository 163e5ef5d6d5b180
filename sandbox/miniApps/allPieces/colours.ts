/*
 * Shows elements whose colours are fixed hex values rather than names from the theme. The samples
 * mix coloured and uncoloured texts on light backgrounds, so that both can be judged on a dark
 * phone. Labels such as %TOWN and %DAY are keys that the mini-app supplies to each family page. In
 * the last sample the key is derived from the value, 'day' giving %DAY, so a further value needs a
 * text under its name in capitals.
 */
import { column, gap, text } from '../elements';
import { type Family, piece } from './pieces';

/**
 * A fixed colour, unlike the GREEN of pieces.ts, which names a theme colour. Importing that one
 * instead would let the theme back into a page meant to do without it.
 */
const GREEN = '#0b6e4f';
/**
 * Serves as a background: for the first box, the filled field, and the buttons and choices.
 */
const SAND = '#fff3e0';
/**
 * A dark text colour for the light backgrounds, given outright so that these texts don't depend on
 * the theme's own text colour.
 */
const INK = '#333333';

/** A page with colours that no theme knows: it stays light on dark phones. */
export const colours: Family = {
  code: 'PIECES_COLOURS',
  title: { fr: 'Couleurs à soi', en: 'Your own colours' },
  icon: 'color-palette',
  pieces: [
    piece(
      'Une couleur à soi garde toute la page claire, même la nuit.',
      'A colour of one’s own keeps the whole page light, also at night.',
      {
        type: 'Container',
        color: SAND,
        padding: '16,16,16,16',
        shape: { borderRadius: '12,12,12,12' },
        child: column(
          text('%HELLO'),
          gap(4),
          text('Kgalagadi Express', { color: GREEN, fontWeight: 'bold' }),
        ),
      },
    ),
    piece('Une carte, et son texte sans couleur.', 'A card, and its text without a colour.', {
      type: 'Card',
      color: '#ffffff',
      borderOnForeground: true,
      semanticContainer: true,
      child: { type: 'ListTile', title: text('Naledi Kgosi'), subtitle: text('Gaborone', { color: INK }) },
    }),
    piece('Un champ rempli.', 'A filled field.', {
      type: 'Form',
      id: 'filled',
      child: {
        type: 'TextField',
        name: 'name',
        labelText: '%TOWN',
        initialValue: 'Maun',
        decoration: { filled: SAND, border: { type: 'outline', radius: '8:8,8:8,8:8,8:8' } },
      },
    }),
    piece('Des boutons côte à côte.', 'Buttons side by side.', {
      type: 'Segment',
      name: 'span',
      initialValue: 'day',
      selected: { color: '#ffffff', background: GREEN },
      unselected: { color: INK, background: SAND },
      buttons: [
        { value: 'day', label: '%DAY' },
        { value: 'week', label: '%WEEK' },
      ],
    }),
    piece('Ce qui est choisi.', 'What is chosen.', {
      type: 'Form',
      id: 'chosen',
      child: {
        type: 'Selector',
        name: 'pace',
        multiple: false,
        initialValue: 'day',
        selectedColor: SAND,
        selectedShape: { borderRadius: '8,8,8,8', side: { color: GREEN, width: 1 } },
        child: {
          type: 'Row',
          children: ['day', 'week'].map((value) => ({
            type: 'SelectorItem',
            value,
            insetPadding: '16,12,16,12',
            child: text(`%${value.toUpperCase()}`),
          })),
        },
      },
    }),
  ],
};
