import { imageProviderFor } from '../../widgets/images/imageProviderFor';
import { Picture } from '../../widgets/images/Picture';
import type { PromotedItem } from '../ads/PromotedItem';

/** Fills its place. An offer whose picture can't be had still says what it is. */
export function OfferPicture({ item: { media, title } }: { item: PromotedItem }) {
  return (
    <Picture
      address={media ? imageProviderFor(media) : null}
      alt={title}
      width="100%"
      height="100%"
      fit="cover"
      fallback={title}
    />
  );
}
