import { useEffect } from 'preact/hooks';
import { imageProviderFor } from '../../../../widgets/images/imageProviderFor';
import type { MediaProps } from './MediaProps';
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
      onError={() => onState('failed')}
      src={address}
    />
  );
}
