import { AppConfig } from '../../../../core/AppConfig';
import { container } from '../../../../core/Container';
import type { StoryItem } from '../../StoryItem';

/** What a slide plays: the operator's usual film or sound where it names none. */
export function mediaOf({ kind, media }: StoryItem): string {
  return media || container.get(AppConfig).text(kind === 'VIDEO' ? 'stories.film' : 'stories.sound');
}
