import { dateOf } from '../../../core/values/dateOf';
import { type Fields, isTrue, textOf } from '../../../core/values/fieldReaders';

/** What a channel shows from one moment to another. */
export interface TvProgramme {
  title: string;
  description?: string;
  imageUrl?: string;
  language?: string;
  category?: string;
  start: Date;
  end: Date;
  /** In the back end's own words, such as "1 h 30". */
  duration?: string;
  isLive: boolean;
  isInProgress: boolean;
}

export function readTvProgramme(row: Fields): TvProgramme | undefined {
  const title = textOf(row.title);
  const start = dateOf(row.start);
  const end = dateOf(row.end);
  if (!title || !start || !end) return undefined;
  return {
    title,
    description: textOf(row.description),
    imageUrl: textOf(row.preview),
    language: textOf(row.language),
    category: textOf(row.category),
    start,
    end,
    duration: textOf(row.duration),
    isLive: isTrue(row.live),
    isInProgress: isTrue(row.inProgress),
  };
}
