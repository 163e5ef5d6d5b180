/*
 * Holds the digital services of the shop as plain data, grouped by the partner that sells them.
 * `products.ts` gives the department and its categories their ids and makes one product of each
 * article, since none here has colours or sizes. What a customer can subscribe to stands in
 * `passes`, while the article's own `price` is the one that lists show. Nothing links the two, so
 * they have to be changed together: each price here repeats that of the article's first pass,
 * before any promo, as with Marimba Music at 2 a day.
 */
import type { Shelf } from '../Shelf';

/**
 * Being fifth in DEPARTMENTS, this is department 5, with categories 51 to 54. The television and
 * e-sports passes bring ids of their own, and the Arena pass repeats its 12 inside its link, so
 * both must change together. The other articles get 101 plus their place among all products, which
 * moves when anything is inserted before them. A promo inside a pass doesn't reach the product
 * answer: "A word a day" costs 45 instead of 60 once, yet is listed at 60 with `promo` false,
 * because only the article's own promo is read there.
 */
export const DIGITAL: Shelf = {
  name: { fr: 'Services numériques', en: 'Digital services' },
  type: 'SVA',
  drawing: 'music',
  banner: {
    fr: ['Ça swingue', 'Marimba Musique dès 2 P'],
    en: ['Feel the beat', 'Marimba Music from P2'],
    colours: ['#7a2e6b', '#c05fa8'],
  },
  categories: [
    {
      name: { fr: 'Musique et jeux', en: 'Music and games' },
      drawing: 'arcade',
      seller: 'Marimba Studio',
      articles: [
        {
          fr: [
            'Marimba Musique',
            'Toute la musique du pays et celle du continent, à écouter en ligne ou dans l’avion. Sans publicité, et l’écoute ne compte pas dans votre forfait internet.',
          ],
          en: [
            'Marimba Music',
            'All the country’s music and the continent’s, online or on the plane. No advertising, and listening doesn’t count towards your data bundle.',
          ],
          drawing: 'music',
          price: 2,
          isNew: true,
          service: {
            wallets: ['TELCO', 'ZMY'],
            passes: { DAILY: 2, WEEKLY: 10, MONTHLY: { price: 35, promo: 29 } },
          },
        },
        {
          fr: ['Arcade Savane', 'Cinquante jeux sans publicité, dont vingt pour les petits.'],
          en: ['Savanna Arcade', 'Fifty games without advertising, twenty of them for little ones.'],
          drawing: 'arcade',
          price: 12,
          service: { wallets: ['TELCO'], passes: { WEEKLY: 12, MONTHLY: 39 } },
        },
        {
          fr: ['Quiz Diamant', 'Dix questions chaque soir à 19 h ; les meilleurs gagnent du crédit.'],
          en: ['Diamond Quiz', 'Ten questions every evening at 7; the best players win airtime.'],
          drawing: 'quiz',
          price: 1,
          service: { wallets: ['TELCO'], passes: { DAILY: 1 } },
        },
      ],
    },
    {
      name: { fr: 'Apprendre', en: 'Learning' },
      drawing: 'school',
      seller: 'Thuto Plus',
      articles: [
        {
          fr: ['Thuto Plus', 'Les cours du primaire au bac, expliqués par des enseignants de Gaborone.'],
          en: ['Thuto Plus', 'Lessons from first grade to final exams, explained by teachers from Gaborone.'],
          drawing: 'school',
          price: 49,
          service: {
            wallets: ['ZMY'],
            passes: { MONTHLY: 49 },
            link: 'https://thuto.example/learn?from=yondo',
          },
        },
        {
          fr: ['Un mot par jour', 'Le setswana en cinq minutes par jour, à vie.'],
          en: ['A word a day', 'Setswana in five minutes a day, for good.'],
          drawing: 'words',
          price: 60,
          isNew: true,
          service: { wallets: ['TELCO', 'ZMY'], passes: { ONETIME: { price: 60, promo: 45 } } },
        },
      ],
    },
    {
      name: { fr: 'Infos', en: 'News' },
      drawing: 'football',
      seller: 'Dikgang Média',
      articles: [
        {
          fr: ['Foot Direct', 'Les buts du championnat dans la minute, par SMS ou en vidéo.'],
          en: ['Football Live', 'Every goal of the league within a minute, by SMS or video.'],
          drawing: 'football',
          price: 5,
          service: { wallets: ['TELCO', 'ZMY'], passes: { WEEKLY: 5, MONTHLY: 15 } },
        },
        {
          fr: ['Météo des champs', 'La pluie de la semaine pour votre village. Offert par Corvane.'],
          en: ['Field weather', 'A week’s rain for your village. A gift from Corvane.'],
          drawing: 'weather',
          price: 0,
          service: { wallets: ['TELCO'], passes: { FREE: 0 }, link: '/help/faq/' },
        },
        {
          fr: ['Santé au bout du fil', 'Une infirmière répond à vos questions, jour et nuit.'],
          en: ['Health line', 'A nurse answers your questions, day and night.'],
          drawing: 'health',
          price: 25,
          service: { wallets: ['ZMY'], passes: { MONTHLY: 25 }, startsAfterMinutes: 2 },
        },
      ],
    },
    {
      name: { fr: 'Télévision et jeux en ligne', en: 'Television and e-sports' },
      drawing: 'cinema',
      seller: 'Corvane TV',
      articles: [
        {
          id: 10,
          fr: ['Pass Sport', 'Le championnat et les grandes courses, en direct sur votre téléphone.'],
          en: ['Sport pass', 'The league and the great races, live on your phone.'],
          drawing: 'match',
          price: 15,
          service: { wallets: ['TELCO', 'ZMY'], passes: { WEEKLY: 15 }, link: '/corner-tv/detail/2' },
        },
        {
          id: 11,
          fr: ['Pass Cinéma', 'Un film à toute heure, et de la musique entre deux.'],
          en: ['Film pass', 'A film at any hour, and music in between.'],
          drawing: 'cinema',
          price: 49,
          service: { wallets: ['TELCO', 'ZMY'], passes: { MONTHLY: 49 }, link: '/corner-tv/detail/3' },
        },
        {
          id: 9,
          fr: ['Chaînes du continent', 'Vingt chaînes, de Dakar au Cap, dans leur propre application.'],
          en: [
            'Channels of the continent',
            'Twenty channels, from Dakar to the Cape, in an app of their own.',
          ],
          drawing: 'jazz',
          price: 20,
          service: { wallets: ['TELCO', 'ZMY'], passes: { WEEKLY: 20, MONTHLY: 65 } },
        },
        {
          id: 12,
          fr: ['Pass Arène', 'Les tournois d’e-sport en direct, et les meilleures parties.'],
          en: ['Arena pass', 'E-sports tournaments live, and the best games.'],
          drawing: 'arcade',
          price: 5,
          service: {
            wallets: ['TELCO', 'ZMY'],
            passes: { WEEKLY: 5 },
            link: '/e-sports/streaming/12?passId=12',
          },
        },
      ],
    },
  ],
};
