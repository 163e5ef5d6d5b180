import { chooseFile } from '../../platform/chooseFile';
import { type PictureLimits, shrinkPicture } from '../../platform/shrinkPicture';
import type { PickedMedia } from '../fields/PickedFileTile';
import { takePicture } from './takePicture';

export type PictureSource = 'camera' | 'gallery';

interface PictureRequest extends PictureLimits {
  /** What to photograph. */
  hint: string;
}

/** A photo from the camera or the phone's gallery, small enough to be sent; nothing when the customer gives up. */
export async function pickPicture(
  source: PictureSource,
  { hint, ...limits }: PictureRequest,
): Promise<PickedMedia | undefined> {
  const photo = await (source === 'camera' ? takePicture({ hint }) : chooseFile('image/*'));
  return photo && { kind: 'image', name: photo.name, bytes: await shrinkPicture(photo, limits) };
}
