import { writeJpeg } from './openCamera';

export interface PictureLimits {
  /** In pixels; a smaller picture keeps its size. */
  width?: number;
  height?: number;
  /** Of the JPEG, in percent. */
  quality?: number;
}

/** Makes a photo small enough to be sent over a weak network. What is no picture fails. */
export async function shrinkPicture(picture: Blob, limits: PictureLimits): Promise<Uint8Array<ArrayBuffer>> {
  const { width = Number.POSITIVE_INFINITY, height = Number.POSITIVE_INFINITY, quality = 100 } = limits;
  const image = await createImageBitmap(picture);
  // Published pages may write 0 for no limit.
  const shares = [width / image.width, height / image.height].filter((share) => share > 0);
  const scale = Math.min(1, ...shares);
  const canvas = document.createElement('canvas');
  canvas.width = Math.max(1, Math.round(image.width * scale));
  canvas.height = Math.max(1, Math.round(image.height * scale));
  const pen = canvas.getContext('2d') as CanvasRenderingContext2D;
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(image, 0, 0, canvas.width, canvas.height);
  image.close();
  return new Uint8Array(await (await writeJpeg(canvas, quality / 100)).arrayBuffer());
}
