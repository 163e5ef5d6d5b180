import { useEffect, useRef } from 'preact/hooks';
import { useStore } from '../../../../widgets/useStore';
import { VideoPlayer } from '../../../../widgets/video/VideoPlayer';
import type { MediaProps } from './MediaProps';
import styles from './media.module.css';
import { mediaOf } from './mediaOf';

/** A film that waits for the network holds the story, too. */
export function StoryVideoPlayer({ slide, isPlaying, onState, onLength }: MediaProps) {
  const place = useRef<HTMLDivElement>(null);
  const player = useStore(() => new VideoPlayer({ url: mediaOf(slide) }));
  const { isReady, isWaiting, hasFailed, duration } = player.state.value;
  useEffect(() => place.current?.append(player.element), [player]);
  useEffect(() => {
    if (isPlaying) void player.play();
    else player.pause();
  }, [player, isPlaying]);
  useEffect(() => {
    if (hasFailed) onState('failed');
    else onState(isReady && !isWaiting ? 'ready' : 'loading');
  }, [isReady, isWaiting, hasFailed]);
  useEffect(() => onLength(duration), [duration]);
  return <div ref={place} class={styles.film} />;
}
