import { useEffect } from 'preact/hooks';
import { openOnTap } from '../../backend/openOnTap';
import { trackEvent } from '../../backend/tracking';
import { container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';
import { translate } from '../../core/translations/translate';
import { useNewDay } from '../../widgets/dates/useNewDay';
import { SkeletonBox } from '../../widgets/skeletons/SkeletonBox';
import { useLoadedAgain } from '../../widgets/stack/useLoadedAgain';
import { Stories } from './Stories';
import styles from './StoriesStrip.module.css';
import { StoryCard } from './StoryCard';
import type { StoryItem } from './StoryItem';

const SHOWN_HERE = 'STORIES';
const PLACES = [1, 2, 3, 4, 5];

/** The operator's stories, side by side at the top of a page. Without any it takes no room. */
export function StoriesStrip() {
  const stories = container.get(Stories);
  const { currentLanguage } = container.get(SettingsStore);
  useEffect(() => void stories.load(), [stories, currentLanguage]);
  useLoadedAgain(stories.all, () => stories.load());
  useNewDay(() => stories.refresh());
  const { value, problem } = stories.all;
  const shown = value?.filter(({ tags }) => tags === SHOWN_HERE);
  if (shown ? !shown.length : problem) return null;
  return (
    <ul class={styles.strip} aria-label={translate('STORIES.TITLE')} aria-busy={!shown}>
      {shown?.map((story, index) => (
        <li key={story.id}>
          <StoryCard story={story} onTap={() => open(shown, index)} />
        </li>
      ))}
      {!shown &&
        PLACES.map((place) => (
          <li key={place}>
            <SkeletonBox width={44} height={44} radius="50%" />
          </li>
        ))}
    </ul>
  );
}

async function open(stories: readonly StoryItem[], index: number): Promise<void> {
  trackEvent('show_add_story', { story_name: stories[index]?.title });
  await openOnTap(
    () => import('./viewer/showStories'),
    ({ showStories }) => showStories(stories, index),
  );
}
