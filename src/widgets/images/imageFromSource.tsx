import { imageProviderFor } from './imageProviderFor';
import { Picture, type PictureLook } from './Picture';

/** Draws a picture that is named in one of the ways that `imageProviderFor` knows; its place stays empty without it. */
export function imageFromSource(source: string, look: PictureLook = {}) {
  return <Picture {...look} address={imageProviderFor(source)} />;
}
