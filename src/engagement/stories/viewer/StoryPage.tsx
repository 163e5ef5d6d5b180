import { useEffect } from 'preact/hooks';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { HeaderButton } from '../../../widgets/frames/HeaderButton';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { ProblemNotice } from '../../../widgets/sections/ProblemNotice';
import { useSingleRun } from '../../../widgets/useSingleRun';
import { useStore } from '../../../widgets/useStore';
import { Spinner } from '../../../widgets/wait/Spinner';
import type { PromotedItem } from '../../ads/PromotedItem';
import { performItemActions } from '../../promotions/performItemActions';
import { Stories } from '../Stories';
import type { StoryItem } from '../StoryItem';
import styles from './StoryPage.module.css';
import { StoryPlayback } from './StoryPlayback';
import { StoryProgressBar } from './StoryProgressBar';
import { StorySlide } from './StorySlide';
import { shareStory } from './shareStory';
import { TouchArea } from './TouchArea';

interface StoryPageProps {
  story: StoryItem;
  isInSight: boolean;
  onEnd: () => void;
  onClose: () => void;
}

/** One story, slide after slide. */
export function StoryPage({ story, isInSight, onEnd, onClose }: StoryPageProps) {
  const slides = container.get(Stories).slidesOf(story);
  useEffect(() => {
    if (slides.problem) void slides.load();
  }, []);
  const playback = useStore(() => new StoryPlayback(() => slides.value?.length ?? 0, onEnd));
  useEffect(() => playback.setInSight(isInSight), [playback, isInSight]);

  const { value = [], problem, isLoading, awaitsNetwork } = slides;
  const { position, start } = playback.shown.value;
  const slide = value[position];
  return (
    <section class={styles.page} aria-label={story.title}>
      {isLoading && <Spinner color="#ffffff" />}
      {problem && !isLoading && (
        <ProblemNotice
          problem={translate('STORIES.FAILED')}
          onRetry={() => slides.load()}
          onlyOnTap={!awaitsNetwork}
        />
      )}
      {slide && (
        <>
          <StorySlide key={start} slide={slide} playback={playback} />
          <TouchArea playback={playback} />
        </>
      )}
      <header class={styles.header}>
        <StoryProgressBar slides={value} playback={playback} />
        <div class={styles.bar}>
          <HeaderButton icon="back" label={translate('CLOSE')} onTap={onClose} />
          <h2>{story.title}</h2>
          {slide?.extra && (
            <HeaderButton
              icon="share"
              label={translate('STORIES.SHARE')}
              onTap={() => playback.whileHeld(() => shareStory(slide))}
            />
          )}
        </div>
      </header>
      {slide?.extra && slide.action && <SlideAction offer={offerOf(slide, story)} playback={playback} />}
    </section>
  );
}

/** What the customer has just seen, heard or read: whoever buys it is asked about that. */
function offerOf(slide: StoryItem, story: StoryItem): PromotedItem {
  const { kind, title, description, caption, media, ...rest } = slide;
  return {
    ...rest,
    title: title || story.title,
    description: description || caption,
    media: kind === 'IMAGE' ? media : undefined,
  };
}

function SlideAction({ offer, playback }: { offer: PromotedItem; playback: StoryPlayback }) {
  const { run } = useSingleRun(() => playback.whileHeld(() => performItemActions(offer)));
  const { actiontext } = offer.extra ?? {};
  return (
    <button type="button" class={styles.action} onClick={run}>
      <AppIcon name="chevron-up" />
      {translate(typeof actiontext === 'string' ? actiontext : 'STORIES.VIEW')}
    </button>
  );
}
