import type { StoryItem, StoryKind } from '../StoryItem';

const SECONDS: Readonly<Record<StoryKind, number>> = { IMAGE: 5, VIDEO: 60, AUDIO: 60, TEXT: 3 };

/** How long a slide is shown. */
export function secondsOf({ kind, seconds = SECONDS[kind] }: StoryItem): number {
  return kind === 'TEXT' ? SECONDS.TEXT : seconds;
}
