import { useEffect } from 'preact/hooks';
import { imageProviderFor } from '../../../../widgets/images/imageProviderFor';
import type { MediaProps } from '../StorySlide';
import styles from './media.module.css';

export function StoryImageView({ slide: { media, title = '' }, onState }: MediaProps) {
  const address = media && imageProviderFor(media);
  useEffect(() => {
    if (!address) onState('failed');
  }, []);
  if (!address) return null;
  return (
    <img
      class={styles.picture}
      alt={title}
      onLoad={() => onState('ready')}
      // The browser's own sign for a broken picture would lie over the words.
      onError={({ currentTarget }) => {
        currentTarget.style.display = 'none';
        onState('failed');
      }}
      src={address}
    />
  );
}
