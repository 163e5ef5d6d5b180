import { chooseFile } from '../../platform/chooseFile';
import { type PictureLimits, shrinkPicture } from '../../platform/shrinkPicture';
import type { PickedMedia } from '../fields/PickedFileTile';
import { type PictureWish, takePicture } from './takePicture';

export type PictureSource = 'camera' | 'gallery';

type PictureRequest = PictureLimits & PictureWish;

interface PickedPicture extends PickedMedia {
  /** As it was taken, for those who look for details; a few megabytes, not to be kept. */
  original: File;
}

/** A photo from the camera or the phone's gallery, small enough to be sent; nothing when the customer gives up. */
export async function pickPicture(
  source: PictureSource,
  { hint, side, ...limits }: PictureRequest,
): Promise<PickedPicture | undefined> {
  const original = await (source === 'camera' ? takePicture({ hint, side }) : chooseFile('image/*'));
  return (
    original && {
      kind: 'image',
      name: original.name,
      bytes: await shrinkPicture(original, limits),
      original,
    }
  );
}
