/*
 * Holds the events of the shop and their tickets as plain data. Dates aren't written down:
 * `eventDate` works out the next one from the weekday and the number of weeks between, so the list
 * doesn't run out. Each article's `price` repeats that of its first ticket, which is also its
 * cheapest, and has to follow when that one changes. The descriptions are fixed texts: "Doors open
 * at 5 pm" stays as it is if the hour of the event is moved.
 */
import type { Shelf } from '../Shelf';

/**
 * Numbered as `getUTCDay` does. Counting starts from the first such day of 1970, which was 3
 * January for Saturday and 4 January for Sunday.
 */
const [SUNDAY, SATURDAY] = [0, 6];
/**
 * One object shared by the tickets of the jazz, the craft fair and the open-air cinema; a new
 * wording shows on all three.
 */
const ENTRY = { fr: 'Entrée', en: 'Entry' };

/**
 * Events on the same weekday count from the same day, so their dates can meet: the marathon, every
 * 10 weeks, falls on a Sunday that also has the jazz, every 2. The open-air cinema has neither
 * `when` nor `place`, and its answer carries null for both. The ground "night" has to be named
 * here, as the grounds handed out in turn don't include it. Each event needs at least one ticket,
 * because the demo visitor's is taken from the front of such a list unchecked.
 */
export const EVENTS: Shelf = {
  name: { fr: 'Événements', en: 'Events' },
  type: 'TICKET',
  drawing: 'concert',
  banner: {
    fr: ['Ce soir, on sort', 'Vos billets en main'],
    en: ['Tonight we go out', 'Tickets on your phone'],
    colours: ['#20264d', '#4a4fa3'],
  },
  categories: [
    {
      name: { fr: 'Concerts', en: 'Concerts' },
      drawing: 'jazz',
      seller: 'Nuits de Gaborone',
      articles: [
        {
          fr: [
            'Nuit des étoiles',
            'Six artistes, une scène et le ciel du Kgalagadi. Les portes ouvrent à 17 h ; on danse jusqu’à minuit. Sur place : grillades, boissons fraîches et un espace calme pour les enfants. Le dernier bus pour le centre part à 0 h 30.',
          ],
          en: [
            'Night of the Stars',
            'Six artists, one stage and the Kgalagadi sky. Doors open at 5 pm, and we dance until midnight. There will be grilled food, cold drinks and a quiet place for children. The last bus to town leaves at half past midnight.',
          ],
          drawing: 'concert',
          ground: 'night',
          price: 150,
          event: {
            when: { weekday: SATURDAY, everyWeeks: 4, hour: 19 },
            place: { fr: 'Stade national, Gaborone', en: 'National Stadium, Gaborone' },
            tickets: [
              { name: { fr: 'Pelouse', en: 'Pitch' }, price: 150 },
              { name: { fr: 'Tribune', en: 'Stand' }, price: 250, most: 2 },
              { name: { fr: 'Premier rang', en: 'Front row' }, price: 600, left: 1 },
            ],
          },
        },
        {
          fr: ['Jazz sous le baobab', 'Apportez votre couverture ; la musique est offerte.'],
          en: ['Jazz under the baobab', 'Bring a blanket; the music is on us.'],
          drawing: 'jazz',
          price: 0,
          event: {
            when: { weekday: SUNDAY, everyWeeks: 2, hour: 16 },
            place: { fr: 'Jardin botanique, Gaborone', en: 'Botanical Garden, Gaborone' },
            tickets: [{ name: ENTRY, price: 0, most: 4 }],
          },
        },
      ],
    },
    {
      name: { fr: 'Sport', en: 'Sport' },
      drawing: 'match',
      seller: 'Ligue du Botswana',
      articles: [
        {
          fr: ['Finale de la Coupe', 'Quatre-vingt-dix minutes, et peut-être les tirs au but.'],
          en: ['Cup final', 'Ninety minutes, and perhaps penalties.'],
          drawing: 'match',
          price: 40,
          event: {
            when: { weekday: SATURDAY, everyWeeks: 6, hour: 15 },
            place: { fr: 'Stade de Francistown', en: 'Francistown Stadium' },
            tickets: [
              { name: { fr: 'Virage', en: 'Terrace' }, price: 40 },
              { name: { fr: 'Tribune couverte', en: 'Covered stand' }, price: 90 },
            ],
          },
        },
        {
          fr: ['Marathon du désert', '10, 21 ou 42 km entre les dunes. Départ à l’aube.'],
          en: ['Desert marathon', '10, 21 or 42 km between the dunes. We start at dawn.'],
          drawing: 'marathon',
          price: 80,
          event: {
            when: { weekday: SUNDAY, everyWeeks: 10, hour: 6 },
            place: { fr: 'Tsabong', en: 'Tsabong' },
            tickets: [{ name: { fr: 'Dossard', en: 'Race number' }, price: 80, most: 1 }],
          },
        },
      ],
    },
    {
      name: { fr: 'Culture', en: 'Culture' },
      drawing: 'crafts',
      seller: 'Maison des arts',
      articles: [
        {
          fr: ['Foire des artisans', 'Quarante ateliers montrent leur travail, et vous le laissent essayer.'],
          en: ['Craft fair', 'Forty workshops show what they do, and let you try.'],
          drawing: 'crafts',
          price: 20,
          event: {
            when: { weekday: SATURDAY, everyWeeks: 3, hour: 9 },
            place: { fr: 'Maun', en: 'Maun' },
            tickets: [
              { name: ENTRY, price: 20 },
              { name: { fr: 'Famille', en: 'Family' }, price: 50 },
            ],
          },
        },
        {
          fr: ['Cinéma en plein air', 'Un film choisi par le public, dès que la pluie s’arrête.'],
          en: ['Open-air cinema', 'A film chosen by the audience, as soon as the rain stops.'],
          drawing: 'cinema',
          ground: 'night',
          price: 0,
          event: { tickets: [{ name: ENTRY, price: 0 }] },
        },
      ],
    },
  ],
};
