import { type Fields, numberOf, textOf } from '../../core/values/fieldReaders';
import type { PromotedItem } from '../ads/PromotedItem';
import { readPromotedItem } from '../ads/readPromotedItem';

const KINDS = ['IMAGE', 'VIDEO', 'TEXT', 'AUDIO'] as const;
export type StoryKind = (typeof KINDS)[number];

/** A story, or one of its slides. */
export interface StoryItem extends PromotedItem {
  id: number;
  kind: StoryKind;
  /** The words of a text, or those beneath a sound. */
  caption?: string;
  /** How long it is shown; each kind has a time of its own. */
  seconds?: number;
  /** Says on which pages it belongs. */
  tags?: string;
}

/** Without an id nobody could ask for its slides. */
export function readStoryItem(row: Fields): StoryItem | undefined {
  const id = numberOf(row.id);
  if (id === undefined) return undefined;
  return {
    ...readPromotedItem(row),
    id,
    kind: KINDS.find((kind) => kind === textOf(row.type)?.toUpperCase()) ?? 'IMAGE',
    caption: textOf(row.caption),
    seconds: numberOf(row.duration) || undefined,
    tags: textOf(row.tags),
  };
}
