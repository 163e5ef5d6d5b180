/*
 * Holds the shelf of phones, sound and accessories as one typed constant. Categories group the
 * articles by seller and subject, and the optional fields of an article (promo, isNew, stock,
 * colour, colours) appear only where they apply. Some facts are written twice, in a banner and in
 * an article or in two categories, and nothing in the code ties the copies together. Whoever
 * changes a price or a seller has to look for the other copy by hand.
 */
import type { Shelf } from '../Shelf';

/**
 * The banner promises phones from 189 pula, which is the price of the Pula Mini, the lowest in the
 * first category; if that price moves, both banner texts must follow. Mabone Mobile sells the
 * first and the last category, so its name stands here twice. Several phones share the drawing
 * 'smartphone', and colour is what sets them apart. The phone case has colours instead, a list of
 * two. The long description of the Letlapa 5 Pro contains <b> tags in both languages, so these
 * strings are markup and not just plain text.
 */
export const PHONES: Shelf = {
  name: { fr: 'Téléphones', en: 'Phones' },
  type: 'PHYSICAL',
  drawing: 'smartphone',
  banner: {
    fr: ['Toujours joignable', 'Téléphones dès 189 P'],
    en: ['Always in touch', 'Phones from P189'],
    colours: ['#1b4f72', '#2d7fa8'],
  },
  categories: [
    {
      name: { fr: 'Téléphones et tablettes', en: 'Phones and tablets' },
      drawing: 'smartphone',
      seller: 'Mabone Mobile',
      articles: [
        {
          fr: [
            'Letlapa 5',
            'Un grand écran clair, même au soleil, et une batterie qui tient deux jours. 64 Go, deux cartes SIM.',
          ],
          en: [
            'Letlapa 5',
            'A large screen that stays bright in the sun, and a battery that lasts two days. 64 GB, two SIM cards.',
          ],
          drawing: 'smartphone',
          colour: '#22356b',
          price: 1300,
          promo: 1040,
        },
        {
          fr: [
            'Letlapa 5 Pro',
            'Le Letlapa 5 en plus rapide, avec trois appareils photo et 128 Go. <b>Photo :</b> le capteur principal prend la lumière du soir comme celle de midi, et le zoom rapproche les girafes sans les déranger. <b>Batterie :</b> une journée de route avec la carte ouverte, puis la moitié de la charge en vingt minutes. <b>Solidité :</b> verre trempé, boîtier étanche au sable et à la pluie. <b>Dans la boîte :</b> le téléphone, un chargeur rapide, une coque et des écouteurs. Garantie de deux ans dans toutes les agences Corvane.',
          ],
          en: [
            'Letlapa 5 Pro',
            'The Letlapa 5, only faster, with three cameras and 128 GB. <b>Photos:</b> the main camera takes evening light as well as midday sun, and the zoom brings giraffes closer without bothering them. <b>Battery:</b> a day on the road with the map open, then half a charge in twenty minutes. <b>Built to last:</b> hardened glass, and a case that keeps out sand and rain. <b>In the box:</b> the phone, a fast charger, a case and earphones. Two years’ warranty in every Corvane shop.',
          ],
          drawing: 'smartphone',
          colour: '#2e8b63',
          price: 1899,
          isNew: true,
        },
        {
          fr: ['Naledi Lite', 'Le premier smartphone de la famille : simple, léger, et il parle setswana.'],
          en: ['Naledi Lite', 'The family’s first smartphone: simple, light, and it speaks Setswana.'],
          drawing: 'smartphone',
          colour: '#c24e00',
          price: 750,
          promo: 600,
        },
        {
          fr: ['Pula Mini', 'Appels, SMS, radio et lampe de poche. Une charge suffit pour la semaine.'],
          en: ['Pula Mini', 'Calls, SMS, radio and a torch. One charge lasts all week.'],
          drawing: 'feature-phone',
          colour: '#2d7fa8',
          price: 189,
        },
        {
          fr: ['Pula Senior', 'De grandes touches, un son fort et un bouton qui appelle la famille.'],
          en: ['Pula Senior', 'Large keys, a loud voice and one button that calls the family.'],
          drawing: 'feature-phone',
          price: 249,
          isNew: true,
        },
        {
          fr: ['Tablette Kgotla 10', 'Dix pouces pour les devoirs, les films et les appels en visio.'],
          en: ['Kgotla 10 tablet', 'Ten inches for homework, films and video calls.'],
          drawing: 'tablet',
          price: 1500,
          promo: 1275,
        },
      ],
    },
    {
      name: { fr: 'Son', en: 'Sound' },
      drawing: 'headphones',
      seller: 'Moropa Audio',
      articles: [
        {
          fr: ['Écouteurs Marang', 'Sans fil, avec un boîtier qui les recharge quatre fois.'],
          en: ['Marang earbuds', 'No wires, and a case that charges them four times over.'],
          drawing: 'earbuds',
          price: 200,
          promo: 150,
        },
        {
          fr: [
            'Casque Diphala',
            'Des basses profondes et des coussinets doux, même après trois heures de bus.',
          ],
          en: ['Diphala headphones', 'Deep bass and soft cushions, even after three hours on the bus.'],
          drawing: 'headphones',
          price: 349,
          stock: 1,
        },
        {
          fr: [
            'Enceinte Moropa',
            'Remplit la cour de musique, ne craint ni la poussière ni les éclaboussures.',
          ],
          en: ['Moropa speaker', 'Fills the yard with music and minds neither dust nor splashes.'],
          drawing: 'speaker',
          price: 299,
          isNew: true,
        },
        {
          fr: ['Radio solaire Pitso', 'Une heure de soleil pour une soirée de nouvelles et de chansons.'],
          en: ['Pitso solar radio', 'An hour of sun for an evening of news and songs.'],
          drawing: 'radio',
          price: 180,
          promo: 144,
        },
      ],
    },
    {
      name: { fr: 'Accessoires', en: 'Accessories' },
      drawing: 'power-bank',
      seller: 'Mabone Mobile',
      articles: [
        {
          fr: ['Batterie Motlakase', '10 000 mAh : deux charges complètes dans la poche.'],
          en: ['Motlakase power bank', '10,000 mAh: two full charges in your pocket.'],
          drawing: 'power-bank',
          price: 150,
          promo: 120,
        },
        {
          fr: ['Chargeur rapide Corvane', 'La moitié de la batterie en vingt minutes. Câble fourni.'],
          en: ['Corvane fast charger', 'Half a battery in twenty minutes. Cable included.'],
          drawing: 'charger',
          price: 79,
        },
        {
          fr: ['Coque Setshaba', 'Protège des chutes, avec un motif de panier tressé.'],
          en: ['Setshaba phone case', 'Takes the fall for your phone, and wears a woven pattern.'],
          drawing: 'phone-case',
          price: 49,
          colours: ['#2e8b63', '#ff6600'],
        },
        {
          fr: ['Montre Nako', 'Compte les pas, montre les messages et tient une semaine.'],
          en: ['Nako watch', 'Counts your steps, shows your messages and lasts a week.'],
          drawing: 'watch',
          price: 399,
          isNew: true,
        },
        {
          fr: ['Routeur 4G Corvane', 'Internet pour toute la maison : une carte SIM, une prise, c’est tout.'],
          en: ['Corvane 4G router', 'Internet for the whole house: one SIM card, one socket, done.'],
          drawing: 'router',
          price: 450,
          promo: 405,
        },
      ],
    },
  ],
};
