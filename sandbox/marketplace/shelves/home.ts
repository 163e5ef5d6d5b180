/*
 * Holds the shelf for the house as a single typed constant: energy, kitchen, and decoration and
 * rest, each sold by a seller of its own. Data runs from the shelf down through categories to
 * articles, and nothing is computed on the way. The type annotation lets the compiler reject a
 * missing field or a misspelt key in the literal, but it can't notice French and English texts
 * that tell different things.
 */
import type { Shelf } from '../Shelf';

/**
 * An article is either new or on promotion here, never both, and some are neither. The promo
 * amounts are written out by hand, so a change of price leaves them as they were: the bottle's 63
 * is 30% off 90, and would be only 10% off 70. The basket alone states a stock, of 2; the other
 * articles give no number at all. Each category's drawing is one that an article within it uses
 * too, so the picture matches something on sale there.
 */
export const HOME: Shelf = {
  name: { fr: 'Maison', en: 'Home' },
  type: 'PHYSICAL',
  drawing: 'kettle',
  banner: {
    fr: ['Le soleil travaille', 'Lampes et panneaux solaires'],
    en: ['Let the sun work', 'Solar lamps and panels'],
    colours: ['#b4470a', '#ff8a3d'],
  },
  categories: [
    {
      name: { fr: 'Énergie', en: 'Energy' },
      drawing: 'lantern',
      seller: 'Letsatsi Énergie',
      articles: [
        {
          fr: [
            'Lanterne solaire Lesedi',
            'Huit heures de lumière, et une prise pour recharger le téléphone.',
          ],
          en: ['Lesedi solar lantern', 'Eight hours of light, and a socket to charge a phone.'],
          drawing: 'lantern',
          price: 125,
          promo: 100,
        },
        {
          fr: ['Panneau solaire 50 W', 'Alimente deux lampes, une radio et trois téléphones.'],
          en: ['50 W solar panel', 'Runs two lamps, a radio and three phones.'],
          drawing: 'solar-panel',
          price: 699,
          isNew: true,
        },
        {
          fr: ['Ventilateur Phefo', 'Trois vitesses, silencieux la nuit, et il marche aussi sur batterie.'],
          en: ['Phefo fan', 'Three speeds, quiet at night, and it runs on a battery too.'],
          drawing: 'fan',
          price: 280,
          promo: 224,
        },
      ],
    },
    {
      name: { fr: 'Cuisine', en: 'Kitchen' },
      drawing: 'pot',
      seller: 'Lelwapa',
      articles: [
        {
          fr: ['Bouilloire Moso', 'Un litre en trois minutes, puis elle s’arrête toute seule.'],
          en: ['Moso kettle', 'A litre in three minutes, then it switches itself off.'],
          drawing: 'kettle',
          price: 250,
          promo: 200,
        },
        {
          fr: ['Marmite en fonte', 'Trois pieds, cinq litres : pour le seswaa de toute la famille.'],
          en: ['Cast-iron pot', 'Three legs and five litres, for a whole family’s seswaa.'],
          drawing: 'pot',
          price: 459,
        },
        {
          fr: ['Deux tasses Masa', 'Émail épais. Une pour vous, une pour la visite.'],
          en: ['Two Masa mugs', 'Thick enamel. One for you, one for your guest.'],
          drawing: 'mugs',
          price: 69,
          isNew: true,
        },
        {
          fr: ['Gourde Corvane', 'Garde l’eau fraîche jusqu’au soir.'],
          en: ['Corvane bottle', 'Keeps water cool until evening.'],
          drawing: 'bottle',
          price: 90,
          promo: 63,
        },
      ],
    },
    {
      name: { fr: 'Déco et repos', en: 'Decoration and rest' },
      drawing: 'basket',
      seller: 'Coopérative Etsha',
      articles: [
        {
          fr: ['Panier d’Etsha', 'Tressé en feuilles de palmier ; chaque motif raconte une histoire.'],
          en: ['Etsha basket', 'Woven from palm leaves; each pattern tells a story.'],
          drawing: 'basket',
          price: 349,
          stock: 2,
          isNew: true,
        },
        {
          fr: ['Couverture Mariga', 'Laine épaisse pour les nuits de juillet.'],
          en: ['Mariga blanket', 'Thick wool for July nights.'],
          drawing: 'blanket',
          price: 300,
          promo: 240,
        },
        {
          fr: ['Chaise Kgotla', 'Bois de mopane et corde tendue. Se transmet aux petits-enfants.'],
          en: ['Kgotla chair', 'Mopane wood and tight cord. Made to be left to your grandchildren.'],
          drawing: 'chair',
          price: 599,
        },
      ],
    },
  ],
};
