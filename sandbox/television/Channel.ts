import { pictureAddress } from '../marketplace/pictures/shopPictures';
import type { LiveFilm } from '../server/liveStreams';
import type { Texts } from '../world/Refusal';

export interface Channel {
  id: number;
  name: string;
  /** What it sends, whatever its programme says. */
  film: LiveFilm;
  /** One after the other, day and night. */
  shows: readonly Show[];
}

/** What people speak in a show, as guides in each language call it. */
export const SPOKEN = {
  Setswana: { fr: 'setswana', en: 'Setswana' },
  English: { fr: 'anglais', en: 'English' },
  Français: { fr: 'français', en: 'French' },
} satisfies Record<string, Texts>;

interface Show extends Readonly<Record<keyof Texts, readonly [title: string, line: string]>> {
  kind: Texts;
  language: keyof typeof SPOKEN;
  minutes: number;
  /** Its picture: a file of `marketplace/pictures/drawings/`. */
  drawing: string;
  isLive?: boolean;
}

export interface Slot {
  show: Show;
  start: Date;
  end: Date;
  isNow: boolean;
}

const HOUR = 3_600_000;

/** From the show that opened the present round to those of tomorrow evening. */
export function scheduleOf({ shows }: Pick<Channel, 'shows'>, now: number): readonly Slot[] {
  const round = shows.reduce((sum, { minutes }) => sum + minutes, 0) * 60_000;
  const slots: Slot[] = [];
  let start = Math.floor(now / round) * round;
  for (let place = 0; start < now + 30 * HOUR; place++) {
    const show = shows[place % shows.length]!;
    const end = start + show.minutes * 60_000;
    slots.push({ show, start: new Date(start), end: new Date(end), isNow: start <= now && now < end });
    start = end;
  }
  return slots;
}

export function showPicture({ drawing }: Pick<Show, 'drawing'>): string {
  return pictureAddress({ drawing, ground: DARK.includes(drawing) ? 'night' : 'sky', isWide: true });
}

const DARK = ['arcade', 'concert', 'jazz'];
