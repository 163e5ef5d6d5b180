import { useState } from 'preact/hooks';
import { Carousel } from '../../../widgets/carousel/Carousel';
import { CarouselStore } from '../../../widgets/carousel/CarouselStore';
import type { StoryItem } from '../StoryItem';
import { StoryPage } from './StoryPage';
import styles from './StoryViewerPage.module.css';
import { useIsWatched } from './useIsWatched';

interface StoryViewerPageProps {
  stories: readonly StoryItem[];
  first: number;
  onClose: () => void;
}

/** The stories side by side: a finger pushes on to the next one, and so does the end of each. */
export function StoryViewerPage({ stories, first, onClose }: StoryViewerPageProps) {
  const [carousel] = useState(() => startAt(first, stories.length));
  const [opened] = useState(() => new Set<number>());
  const isWatched = useIsWatched();
  const current = carousel.index.value;
  opened.add(current);

  const isLast = current === stories.length - 1;
  const goOn = () => (isLast ? onClose() : carousel.moveBy(1));
  const pages = stories.map(
    (story, place) =>
      opened.has(place) && (
        <StoryPage
          key={story.id}
          story={story}
          isInSight={isWatched && place === current}
          onEnd={goOn}
          onClose={onClose}
        />
      ),
  );
  return (
    <div class={styles.viewer}>
      <Carousel store={carousel} slides={pages} />
    </div>
  );
}

function startAt(place: number, length: number): CarouselStore {
  const carousel = new CarouselStore(length, false);
  carousel.moveBy(place);
  return carousel;
}
