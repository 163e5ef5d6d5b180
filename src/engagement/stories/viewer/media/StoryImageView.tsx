import { useEffect, useRef, useState } from 'preact/hooks';
import { imageProviderFor } from '../../../../widgets/images/imageProviderFor';
import type { MediaProps } from './MediaProps';
import styles from './media.module.css';
import { openFrames, playFrames } from './openFrames';

/** Browsers let an `<img>` move on while a finger holds the story: a canvas takes its place where it can. */
export function StoryImageView({ slide: { media, title = '' }, isPlaying, onState }: MediaProps) {
  const address = media && imageProviderFor(media);
  const canvas = useRef<HTMLCanvasElement>(null);
  const next = useRef(0);
  const [frames, setFrames] = useState<ImageDecoder>();
  useEffect(() => {
    if (!address) onState('failed');
  }, []);
  useEffect(() => () => frames?.close(), [frames]);
  useEffect(() => {
    if (frames && canvas.current && isPlaying) return playFrames(frames, canvas.current, next);
    return undefined;
  }, [frames, isPlaying]);
  if (!address) return null;
  const show = async () => {
    onState('ready');
    setFrames(await openFrames(address));
  };
  return (
    <>
      {frames && <canvas ref={canvas} class={styles.picture} role="img" aria-label={title} />}
      <img class={styles.picture} alt={title} onLoad={show} onError={() => onState('failed')} src={address} />
    </>
  );
}
