import type { ComponentType } from 'preact';
import { translate } from '../../../core/translations/translate';
import { Spinner } from '../../../widgets/wait/Spinner';
import type { StoryItem, StoryKind } from '../StoryItem';
import type { MediaProps } from './media/MediaProps';
import { StoryAudioPlayer } from './media/StoryAudioPlayer';
import { StoryImageView } from './media/StoryImageView';
import { StoryText } from './media/StoryText';
import { StoryVideoPlayer } from './media/StoryVideoPlayer';
import type { StoryPlayback } from './StoryPlayback';
import styles from './StorySlide.module.css';

const VIEWS: Readonly<Record<StoryKind, ComponentType<MediaProps>>> = {
  IMAGE: StoryImageView,
  VIDEO: StoryVideoPlayer,
  AUDIO: StoryAudioPlayer,
  TEXT: StoryText,
};

/** What a slide shows. One that can't be had says so, and waits for a tap. */
export function StorySlide({ slide, playback }: { slide: StoryItem; playback: StoryPlayback }) {
  const View = VIEWS[slide.kind];
  const media = playback.media.value;
  const isPicture = slide.kind === 'IMAGE';
  return (
    <div class={styles.slide}>
      {/* What is left of a broken one would lie beneath the words. */}
      <div class={styles.view} hidden={media === 'failed'}>
        <View
          slide={slide}
          isPlaying={playback.isPlaying.value}
          onState={(state) => {
            playback.media.value = state;
          }}
          onLength={(length) => {
            playback.length.value = length;
          }}
        />
      </div>
      {/* A sound shows it in the place of its button, above its words. */}
      {media === 'loading' && slide.kind !== 'AUDIO' && (
        <div class={styles.over}>
          <Spinner size={70} color="#ffffff" />
        </div>
      )}
      {media === 'failed' && (
        <p class={styles.over} role="alert">
          {translate(isPicture ? 'STORIES.IMAGE_FAILED' : 'STORIES.MEDIA_FAILED')}
        </p>
      )}
    </div>
  );
}
