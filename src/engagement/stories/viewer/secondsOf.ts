import type { StoryItem, StoryKind } from '../StoryItem';

const SECONDS: Readonly<Record<StoryKind, number>> = { IMAGE: 5, VIDEO: 60, AUDIO: 60, TEXT: 3 };

/** How long a slide is shown: a film or a sound no longer than it plays, which is known once it has begun. */
export function secondsOf({ kind, seconds }: StoryItem, length?: number): number {
  if (kind === 'TEXT') return SECONDS.TEXT;
  return seconds ?? Math.min(length || Number.POSITIVE_INFINITY, SECONDS[kind]);
}
