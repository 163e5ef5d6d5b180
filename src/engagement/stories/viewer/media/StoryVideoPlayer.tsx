import { useEffect, useRef } from 'preact/hooks';
import { useStore } from '../../../../widgets/useStore';
import { VideoPlayer } from '../../../../widgets/video/VideoPlayer';
import type { MediaProps } from '../StorySlide';
import styles from './media.module.css';

/** A film that waits for the network holds the story, too. */
export function StoryVideoPlayer({ slide: { media = '' }, isPlaying, onState }: MediaProps) {
  const place = useRef<HTMLDivElement>(null);
  const player = useStore(() => new VideoPlayer({ url: media }));
  const { isReady, isWaiting, hasFailed } = player.state.value;
  useEffect(() => place.current?.append(player.element), [player]);
  useEffect(() => {
    if (isPlaying) void player.play();
    else player.pause();
  }, [player, isPlaying]);
  useEffect(() => {
    if (hasFailed) onState('failed');
    else onState(isReady && !isWaiting ? 'ready' : 'loading');
  }, [isReady, isWaiting, hasFailed]);
  return <div ref={place} class={styles.film} />;
}
