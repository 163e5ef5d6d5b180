/*
 * Defines channels with their programmes and reads them from the back end's rows. A row without
 * its essentials gives undefined instead of a half-filled object, so pages can rely on the
 * required fields.
 */
import { dateOf } from '../../core/values/dateOf';
import { type Fields, isTrue, partsOf, textOf } from '../../core/values/fieldReaders';

/** A channel on which games are shown. */
export interface StreamChannel {
  key: string;
  name?: string;
  /** Where its live stream lies. */
  link: string;
  programmes: readonly TVProgram[];
}

export interface TVProgram {
  title: string;
  description?: string;
  competition?: string;
  language?: string;
  start: Date;
  end?: Date;
  isLive: boolean;
  isInProgress: boolean;
}

/** The back end has two names for most of the fields. */
export function readStreamChannel(row: Fields): StreamChannel | undefined {
  // The second name is tried only where the first is null or missing. An empty key doesn't give
  // way to channelKey.
  const key = textOf(row.key ?? row.channelKey);
  const link = textOf(row.link ?? row.streamingUrl);
  const programmes = row.programs ?? row.programmeList;
  if (!key || !link) return undefined;
  return {
    key,
    link,
    name: textOf(row.name ?? row.nom),
    programmes: partsOf(programmes, parseChannelProgramme),
  };
}

/**
 * Title and start are required, because the cards show both and the lists use the start's time as
 * their key.
 */
function parseChannelProgramme(row: Fields): TVProgram | undefined {
  const title = textOf(row.title);
  const start = dateOf(row.start);
  if (!title || !start) return undefined;
  return {
    title,
    start,
    end: dateOf(row.end),
    description: textOf(row.description),
    competition: textOf(row.competition),
    language: textOf(row.language),
    isLive: isTrue(row.live),
    isInProgress: isTrue(row.inProgress),
  };
}
