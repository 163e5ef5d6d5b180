import { openPanel } from '../../../widgets/sheets/openPanel';
import type { StoryItem } from '../StoryItem';
import { StoryViewerPage } from './StoryViewerPage';

/** Plays stories over the whole app, one after the other, and ends when the last one has or the customer closes them. */
export function showStories(stories: readonly StoryItem[], first: number): Promise<void> {
  return openPanel(
    (layer) => <StoryViewerPage stories={stories} first={first} onClose={() => layer.close()} />,
    { placement: 'full', draggable: true, label: stories[first]?.title },
  ).result;
}
