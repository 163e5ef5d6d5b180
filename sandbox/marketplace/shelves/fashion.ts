/*
 * Holds the clothes, shoes and bags of the shop as plain data. `products.ts` multiplies each
 * article by its colours and sizes, so these eleven articles become 34 products, of which lists
 * show 16, one for each colour. The Sun T-shirt alone makes 4 × 4 = 16 of them and the Tau
 * trainers 2 × 4 = 8. Where there are sizes, their prices are the ones that count, and the
 * article's `price` merely repeats that of the first.
 */
import type { Shelf } from '../Shelf';

/**
 * The first size is the one that lists show: S by the order of writing, but 38 because number-like
 * keys come in ascending order however they are written. A promo replaces the price of every
 * variant, so it suits articles whose sizes don't differ in price; those with a promo here have no
 * sizes. A colour needs its entry in COLOURS in `answers.ts`, or orders won't name it. Another
 * size for the T-shirt adds four products, and the later ones without an id of their own move up
 * by four.
 */
export const FASHION: Shelf = {
  name: { fr: 'Mode', en: 'Fashion' },
  type: 'PHYSICAL',
  drawing: 'dress',
  banner: {
    fr: ['Cousu à Tlokweng', 'La nouvelle collection'],
    en: ['Sewn in Tlokweng', 'The new collection'],
    colours: ['#1d6b4a', '#39a373'],
  },
  categories: [
    {
      name: { fr: 'T-shirts et chemises', en: 'T-shirts and shirts' },
      drawing: 't-shirt',
      seller: 'Atelier Tlokweng',
      articles: [
        {
          fr: ['T-shirt Soleil', 'Coton épais, soleil tressé imprimé à la main à Tlokweng. Se lave à 40 °C.'],
          en: ['Sun T-shirt', 'Thick cotton, with a woven sun printed by hand in Tlokweng. Wash at 40 °C.'],
          drawing: 't-shirt',
          colours: ['#ff6600', '#2e8b63', '#22356b', '#7a2e6b'],
          sizes: { S: 119, M: 129, L: 129, XL: 139 },
          price: 119,
          isNew: true,
        },
        {
          fr: ['Chemise Serowe', 'Légère et droite, avec des boutons en corne.'],
          en: ['Serowe shirt', 'Light and straight, with horn buttons.'],
          drawing: 'shirt',
          price: 260,
          promo: 195,
        },
      ],
    },
    {
      name: { fr: 'Robes et tissus', en: 'Dresses and cloth' },
      drawing: 'fabric',
      seller: 'Atelier Tlokweng',
      articles: [
        {
          fr: ['Robe Letlhafula', 'Coupe évasée en coton imprimé, pour les fêtes et les dimanches.'],
          en: ['Letlhafula dress', 'A flared dress in printed cotton, for feasts and for Sundays.'],
          drawing: 'dress',
          colours: ['#c24e00', '#2d7fa8'],
          price: 400,
          promo: 300,
        },
        {
          fr: ['Foulard Okavango', 'Un mètre de coton bleu, à nouer comme on veut.'],
          en: ['Okavango headwrap', 'A metre of blue cotton, to be tied any way you like.'],
          drawing: 'headwrap',
          price: 89,
        },
        {
          fr: ['Tissu imprimé, 3 m', 'De quoi coudre une jupe et son foulard.'],
          en: ['Printed cloth, 3 m', 'Enough for a skirt and the headwrap that goes with it.'],
          drawing: 'fabric',
          price: 149,
          isNew: true,
        },
      ],
    },
    {
      name: { fr: 'Chaussures', en: 'Shoes' },
      drawing: 'sneaker',
      seller: 'Dikgato',
      articles: [
        {
          fr: ['Baskets Tau', 'Semelle souple, lacets solides : pour la ville et pour la piste.'],
          en: ['Tau trainers', 'Soft soles and strong laces, for town and for dirt roads.'],
          drawing: 'sneaker',
          colours: ['#ff6600', '#5b4aa3'],
          sizes: { 38: 549, 40: 549, 42: 549, 44: 579 },
          price: 549,
        },
        {
          fr: ['Sandales Moremi', 'Cuir de Francistown, cousues à la main.'],
          en: ['Moremi sandals', 'Leather from Francistown, sewn by hand.'],
          drawing: 'sandals',
          price: 180,
          promo: 135,
        },
      ],
    },
    {
      name: { fr: 'Sacs et chapeaux', en: 'Bags and hats' },
      drawing: 'backpack',
      seller: 'Dikgato',
      articles: [
        {
          fr: ['Sac à dos Thuto', 'Trois poches, un dos rembourré et de la place pour tous les cahiers.'],
          en: ['Thuto backpack', 'Three pockets, a padded back and room for every exercise book.'],
          drawing: 'backpack',
          price: 299,
          isNew: true,
        },
        {
          fr: ['Cabas Corvane', 'Porte vingt kilos de courses et se plie dans la poche.'],
          en: ['Corvane shopping bag', 'Carries twenty kilos and folds into a pocket.'],
          drawing: 'tote',
          price: 59,
        },
        {
          fr: ['Chapeau Kgalagadi', 'De l’ombre pour le visage et la nuque.'],
          en: ['Kgalagadi hat', 'Shade for your face and your neck.'],
          drawing: 'hat',
          price: 129,
        },
        {
          fr: ['Lunettes Letsatsi', 'Verres foncés, monture légère. Étui compris.'],
          en: ['Letsatsi sunglasses', 'Dark lenses in a light frame. Case included.'],
          drawing: 'sunglasses',
          price: 100,
          promo: 70,
        },
      ],
    },
  ],
};
