/*
 * Holds the programmes of the television channels and of the arenas, as plain data. No show has a
 * time of its own: `scheduleOf` repeats the list of each channel without a gap, in rounds counted
 * from 1970 in UTC, so the order and `minutes` of the shows alone decide what is on. Adding,
 * removing or lengthening one therefore moves the others, even the one on now. The numbers of
 * arenas start at 1 again, so an `id` is unique only within its own list.
 */
import type { Channel } from './Channel';

/**
 * Kinds are shared objects, so that shows of one kind carry the same words in both languages.
 */
const NEWS = { fr: 'Infos', en: 'News' };
const MUSIC = { fr: 'Musique', en: 'Music' };
const CHILDREN = { fr: 'Jeunesse', en: 'Children' };
/**
 * This one and `FILM` also name categories in the list of buckets, so new words here change both
 * places.
 */
export const SPORT = { fr: 'Sport', en: 'Sport' };
export const FILM = { fr: 'Cinéma', en: 'Films' };

/**
 * Shows in the arenas give their competition as their kind, where those of the channels give a
 * genre.
 */
const CUP = { fr: 'Coupe Corvane', en: 'Corvane Cup' };
const RACE = { fr: 'Grand Prix du Delta', en: 'Delta Grand Prix' };

/**
 * A round lasts 30 + 30 + 60 = 120 minutes, so the news opens every even hour in UTC. At 09:45 the
 * round is the one that began at 08:00, and 105 minutes into it the health talk is on, from 09:00
 * to 10:00.
 */
export const dikgang: Channel = {
  id: 1,
  name: 'Dikgang 24',
  film: 'concert',
  shows: [
    {
      fr: ['Le journal', 'Le pays et le monde'],
      en: ['The news', 'Home and away'],
      kind: NEWS,
      language: 'Setswana',
      minutes: 30,
      drawing: 'radio',
      isLive: true,
    },
    {
      fr: ['La pluie arrive', 'La météo des champs'],
      en: ['Here comes the rain', 'Weather for the fields'],
      kind: NEWS,
      language: 'English',
      minutes: 30,
      drawing: 'weather',
    },
    {
      fr: ['Parlons santé', 'Une infirmière répond'],
      en: ['Health talk', 'A nurse answers'],
      kind: NEWS,
      language: 'English',
      minutes: 60,
      drawing: 'health',
    },
  ],
};

/**
 * A round lasts 90 + 60 + 90 = 240 minutes and starts at 00:00, 04:00, 08:00 and so on in UTC. The
 * drawings of the first two shows are among those that `showPicture` sets against the night.
 */
export const marimba: Channel = {
  id: 2,
  name: 'Marimba TV',
  film: 'concert',
  shows: [
    {
      fr: ['Nuit des étoiles', 'Depuis Gaborone'],
      en: ['Night of stars', 'From Gaborone'],
      kind: MUSIC,
      language: 'Setswana',
      minutes: 90,
      drawing: 'concert',
      isLive: true,
    },
    {
      fr: ['Jazz sous le baobab', 'Les meilleurs moments'],
      en: ['Jazz under the baobab', 'Its best moments'],
      kind: MUSIC,
      language: 'English',
      minutes: 60,
      drawing: 'jazz',
    },
    {
      fr: ['Cap sur Bamako', 'La musique du Mali'],
      en: ['Next stop Bamako', 'The music of Mali'],
      kind: MUSIC,
      language: 'Français',
      minutes: 90,
      drawing: 'music',
    },
  ],
};

/**
 * Two short shows and a long one fill 120 minutes, so each comes twelve times a day, at the same
 * minutes past the hour.
 */
export const bana: Channel = {
  id: 3,
  name: 'Bana TV',
  film: 'concert',
  shows: [
    {
      fr: ['Le lièvre malin', 'Un conte du soir'],
      en: ['The clever hare', 'A bedtime story'],
      kind: CHILDREN,
      language: 'Setswana',
      minutes: 30,
      drawing: 'words',
    },
    {
      fr: ['Qui sait ?', 'Le quiz des écoles'],
      en: ['Who knows?', 'The schools’ quiz'],
      kind: CHILDREN,
      language: 'English',
      minutes: 30,
      drawing: 'quiz',
    },
    {
      fr: ['La classe du soir', 'Les maths sans peine'],
      en: ['Evening class', 'Maths made easy'],
      kind: CHILDREN,
      language: 'English',
      minutes: 60,
      drawing: 'school',
    },
  ],
};

/**
 * The one channel here, arenas aside, that sends the film of a match. Its round of 120 + 60 + 180
 * = 360 minutes fits four times into a day: from 06:00 UTC the final runs until 08:00, the goals
 * until 09:00 and the marathon until 12:00.
 */
export const sportOne: Channel = {
  id: 4,
  name: 'Sport Un',
  film: 'match',
  shows: [
    {
      fr: ['Gaborone – Francistown', 'La finale'],
      en: ['Gaborone v Francistown', 'The final'],
      kind: SPORT,
      language: 'Setswana',
      minutes: 120,
      drawing: 'match',
      isLive: true,
    },
    {
      fr: ['Tous les buts', 'La semaine en images'],
      en: ['All the goals', 'The week in pictures'],
      kind: SPORT,
      language: 'English',
      minutes: 60,
      drawing: 'football',
    },
    {
      fr: ['Marathon de Maun', 'L’arrivée des premiers'],
      en: ['Maun marathon', 'The first to arrive'],
      kind: SPORT,
      language: 'English',
      minutes: 180,
      drawing: 'marathon',
    },
  ],
};

/**
 * Two films of 120 minutes take turns, so a new one starts every two hours. Neither is marked as
 * live, and the stream is still that of the concert, since `film` can only be one of the two that
 * `liveStreams` has.
 */
export const cinema: Channel = {
  id: 5,
  name: 'Ciné Kgalagadi',
  film: 'concert',
  shows: [
    {
      fr: ['La route de Maun', 'Un père, un fils, un vélo'],
      en: ['The road to Maun', 'A father, a son, a bike'],
      kind: FILM,
      language: 'Setswana',
      minutes: 120,
      drawing: 'cinema',
    },
    {
      fr: ['Le thé de midi', 'Comédie'],
      en: ['Tea at noon', 'A comedy'],
      kind: FILM,
      language: 'Français',
      minutes: 120,
      drawing: 'tea',
    },
  ],
};

/** Where games are played that others watch. */
export const ARENAS: readonly Channel[] = [
  {
    id: 1,
    name: 'Arène Savane',
    film: 'match',
    shows: [
      {
        fr: ['Lions – Buffles', 'Demi-finale'],
        en: ['Lions v Buffaloes', 'Semi-final'],
        kind: CUP,
        language: 'English',
        minutes: 60,
        drawing: 'football',
      },
      {
        fr: ['Zèbres – Suricates', 'Demi-finale'],
        en: ['Zebras v Meerkats', 'Semi-final'],
        kind: CUP,
        language: 'Setswana',
        minutes: 60,
        drawing: 'match',
      },
    ],
  },
  {
    id: 2,
    name: 'Arène Delta',
    film: 'match',
    shows: [
      {
        fr: ['Course de nuit', 'Dix pilotes, un tour'],
        en: ['Night race', 'Ten drivers, one lap'],
        kind: RACE,
        language: 'English',
        minutes: 30,
        drawing: 'arcade',
      },
    ],
  },
];
