import { readCard } from './readCard';

/** Reading takes a second on a cheap phone: here it holds nothing up. */
addEventListener('message', ({ data: picture }: MessageEvent<ImageBitmap>) => {
  const card = readCard(picture);
  picture.close();
  postMessage(card);
});
