import { truncateText } from '../../core/values/truncateText';
import { imageFromSource } from '../../widgets/images/imageFromSource';
import { useSingleRun } from '../../widgets/useSingleRun';
import styles from './StoryCard.module.css';
import type { StoryItem } from './StoryItem';

/** Stories with this tag have a card of their own size. */
const LARGE = 'ZADEVUV_IZID_STORIES';
const LONGEST_TITLE = 10;

/** What a story is known by, until it is opened. */
export function StoryCard({ story, onTap }: { story: StoryItem; onTap: () => unknown }) {
  const { run } = useSingleRun(onTap);
  const { title = '', media, tags } = story;
  const isLarge = tags === LARGE;
  const picture = media && imageFromSource(media, { width: '100%', height: '100%', fit: 'cover' });
  return (
    <button type="button" class={isLarge ? styles.large : styles.small} aria-label={title} onClick={run}>
      <span class={styles.picture}>{picture}</span>
      <span class={styles.title}>{isLarge ? title : truncateText(title, LONGEST_TITLE)}</span>
    </button>
  );
}
