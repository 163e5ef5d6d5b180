/*
 * Holds what the television offers: buckets of channels, some with a pass to buy, and the
 * categories that they are listed under. Buckets hold the channel objects themselves, so one
 * channel can stand in several, as `marimba` does, and a change to it shows in each. Categories
 * are tied to buckets only by their code.
 */
import type { Texts } from '../world/Refusal';
import type { Channel } from './Channel';
import { bana, cinema, dikgang, FILM, marimba, SPORT, sportOne } from './channels';

export interface Bucket {
  id: number;
  name: Texts;
  keywords: Texts;
  drawing: string;
  /** Those in whose list it stands; the app asks for "DISCOVERED" first. */
  categories: readonly string[];
  channels: readonly Channel[];
  /** What the shop sells for it; free without one. */
  pass?: { id: number; amount: number; frequency: string };
}

/** Who has a pass is told by the shop. */
export const BUCKETS: readonly Bucket[] = [
  {
    id: 1,
    name: { fr: 'Corvane TV', en: 'Corvane TV' },
    keywords: { fr: 'Infos, musique, jeunesse', en: 'News, music, children' },
    drawing: 'concert',
    categories: ['DISCOVERED', '20'],
    channels: [dikgang, marimba, bana],
  },
  {
    id: 2,
    name: { fr: 'Sport', en: 'Sport' },
    keywords: { fr: 'Le championnat en direct', en: 'The league, live' },
    drawing: 'match',
    categories: ['DISCOVERED', '10'],
    channels: [sportOne],
    pass: { id: 10, amount: 15, frequency: 'WEEKLY' },
  },
  {
    id: 3,
    name: { fr: 'Cinéma', en: 'Films' },
    keywords: { fr: 'Un film à toute heure', en: 'A film at any hour' },
    drawing: 'cinema',
    categories: ['DISCOVERED', '30'],
    channels: [cinema, marimba],
    pass: { id: 11, amount: 49, frequency: 'MONTHLY' },
  },
];

/**
 * A code here has to be spelt as in a bucket's `categories`, since no type checks the match.
 * "DISCOVERED" has no entry, and a category may be without buckets, as 40 is.
 */
export const CATEGORIES: readonly { code: string; name: Texts }[] = [
  { code: '10', name: SPORT },
  { code: '20', name: { fr: 'Infos et musique', en: 'News and music' } },
  { code: '30', name: FILM },
  { code: '40', name: { fr: 'Africain', en: 'Africain' } },
];
