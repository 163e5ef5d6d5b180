import type { Texts } from '../../world/Refusal';

export const TOWNS = { GAB: 'Gaborone', MUB: 'Maun', BBK: 'Kasane', FRW: 'Francistown' } as const;

export const KINDS = {
  EAT: { icon: 'restaurant', name: { fr: 'Manger', en: 'Eat' } },
  SEE: { icon: 'camera', name: { fr: 'Voir', en: 'See' } },
  SLEEP: { icon: 'bed', name: { fr: 'Dormir', en: 'Sleep' } },
  SHOP: { icon: 'basket', name: { fr: 'Acheter', en: 'Shop' } },
} as const;

type Kind = keyof typeof KINDS;

export interface Place {
  name: string;
  about: Texts;
  picture: string;
  stars: number;
  phone: string;
  /** Hours of the day. */
  opens: number;
  closes: number;
}

const FIRST = [
  'Marula',
  'Baobab',
  'Acacia',
  'Sunbird',
  'Kudu',
  'River',
  'Moonlight',
  'Pula',
  'Old Mill',
  'Morula',
];
const LAST: Record<Kind, readonly string[]> = {
  EAT: ['Kitchen', 'Grill', 'Bakery', 'Table'],
  SEE: ['Museum', 'Lookout', 'Garden', 'Craft Village'],
  SLEEP: ['Lodge', 'Guest House', 'Inn', 'Camp'],
  SHOP: ['Market', 'Bookshop', 'Fabrics', 'Corner Shop'],
};
const ABOUT: Record<Kind, readonly Texts[]> = {
  EAT: [
    { fr: 'Seswaa mijoté, pain frais et thé rouge.', en: 'Slow-cooked seswaa, fresh bread and red tea.' },
    { fr: 'Grillades dehors, à l’ombre des arbres.', en: 'Grilled outside, in the shade of the trees.' },
  ],
  SEE: [
    { fr: 'Deux heures bien remplies, aussi avec des enfants.', en: 'Two full hours, with children too.' },
    { fr: 'Le plus beau au coucher du soleil.', en: 'At its best when the sun goes down.' },
  ],
  SLEEP: [
    { fr: 'Chambres calmes, petit déjeuner compris.', en: 'Quiet rooms, breakfast included.' },
    { fr: 'Quelques tentes au bord de l’eau.', en: 'A few tents by the water.' },
  ],
  SHOP: [
    { fr: 'Paniers tressés par les gens d’ici.', en: 'Baskets woven by people from here.' },
    { fr: 'Ouvert quand les autres sont fermés.', en: 'Open when the others are closed.' },
  ],
};
const PICTURES: Record<Kind, readonly string[]> = {
  EAT: ['photos/market.jpg', 'photos/evening.jpg'],
  SEE: ['photos/baobab.jpg', 'photos/meerkats.jpg'],
  SLEEP: ['photos/evening.jpg', 'photos/baobab.jpg'],
  SHOP: ['photos/market.jpg', 'photos/concert.jpg'],
};

const PLACES_OF_A_KIND = 23;

/** Enough made-up places for a long list, the same at every visit. */
export function placesOf(town: keyof typeof TOWNS, kind: Kind): Place[] {
  const seed = Object.keys(TOWNS).indexOf(town) * 7 + Object.keys(KINDS).indexOf(kind) * 3;
  const pick = <T>(list: readonly T[], number: number) => list[(number + seed) % list.length]!;
  return Array.from({ length: PLACES_OF_A_KIND }, (_, index) => ({
    name: `${pick(FIRST, index)} ${pick(LAST[kind], Math.floor(index / 2))}`,
    about: pick(ABOUT[kind], index),
    picture: pick(PICTURES[kind], index),
    stars: 3 + ((index * 7 + seed) % 20) / 10,
    phone: `71${String(900_200 + seed * 30 + index).slice(-6)}`,
    opens: 6 + ((index + seed) % 4),
    closes: 17 + ((index + seed) % 7),
  }));
}
