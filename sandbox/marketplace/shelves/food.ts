/*
 * Holds the food shelf of the marketplace as plain data, with no logic of its own. The shelf
 * carries a name, a banner and categories, and each category carries its seller and its articles.
 * Every text a customer reads, apart from the seller's name, stands in both French and English, so
 * an edit to one language needs the same edit in the other. The import is of a type alone and
 * vanishes at build time.
 */
import type { Shelf } from '../Shelf';

/**
 * The seller stands on the category and not on the article, so moving an article to another
 * category also changes who sells it. An article's texts are pairs whose order counts: the name
 * first, then the description. Where promo is given it is an amount below price, not a percentage:
 * 36 beside 45 for the rooibos is a fifth off.
 */
export const FOOD: Shelf = {
  name: { fr: 'Épicerie', en: 'Food' },
  type: 'PHYSICAL',
  drawing: 'vegetables',
  banner: {
    fr: ['Cueilli ce matin', 'Livré avant midi'],
    en: ['Picked this morning', 'Delivered before noon'],
    colours: ['#3f7a2a', '#7fb04a'],
  },
  categories: [
    {
      name: { fr: 'Du placard', en: 'From the cupboard' },
      drawing: 'honey',
      seller: 'Marché de Ghanzi',
      articles: [
        {
          fr: ['Miel de Ghanzi', '500 g de miel d’acacia, récolté en octobre.'],
          en: ['Ghanzi honey', '500 g of acacia honey, gathered in October.'],
          drawing: 'honey',
          price: 75,
          isNew: true,
        },
        {
          fr: ['Rooibos', 'Quarante sachets. Doux, et sans caféine.'],
          en: ['Rooibos tea', 'Forty bags. Mild, and free of caffeine.'],
          drawing: 'tea',
          price: 45,
          promo: 36,
        },
        {
          fr: ['Farine de sorgho, 5 kg', 'Pour le bogobe de la semaine.'],
          en: ['Sorghum meal, 5 kg', 'For a week of bogobe.'],
          drawing: 'flour',
          price: 68,
        },
        {
          fr: ['Huile de marula', '250 ml, pressée à froid par les femmes de Gabane.'],
          en: ['Marula oil', '250 ml, cold-pressed by the women of Gabane.'],
          drawing: 'oil',
          price: 119,
          isNew: true,
        },
        {
          fr: ['Trois épices', 'Piment, curcuma et herbes pour grillades.'],
          en: ['Three spices', 'Chilli, turmeric and herbs for the grill.'],
          drawing: 'spices',
          price: 60,
          promo: 45,
        },
      ],
    },
    {
      name: { fr: 'Frais', en: 'Fresh' },
      drawing: 'oranges',
      seller: 'Jardins de Tuli',
      articles: [
        {
          fr: ['Cageot de légumes', 'Huit kilos cueillis le matin : tomates, carottes, morogo.'],
          en: ['Crate of vegetables', 'Eight kilos picked in the morning: tomatoes, carrots, morogo.'],
          drawing: 'vegetables',
          price: 95,
        },
        {
          fr: ['Pastèque', 'Six kilos au moins, sucrée comme en décembre.'],
          en: ['Watermelon', 'Six kilos at least, as sweet as in December.'],
          drawing: 'watermelon',
          price: 40,
          promo: 30,
        },
        {
          fr: ['Filet d’oranges', 'Trois kilos des vergers de Tuli.'],
          en: ['Bag of oranges', 'Three kilos from the orchards of Tuli.'],
          drawing: 'oranges',
          price: 30,
        },
      ],
    },
  ],
};
