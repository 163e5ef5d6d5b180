import { readCard } from './readCard';

export interface CardRequest {
  picture: ImageBitmap;
  /** Documents leave the century out of their dates. */
  today: Date;
}

/** Reading takes a second on a cheap phone: here it holds nothing up. */
addEventListener('message', ({ data: { picture, today } }: MessageEvent<CardRequest>) => {
  const card = readCard(picture, today);
  picture.close();
  postMessage(card);
});

/** From now on it answers. */
postMessage(undefined);
