import { debugLog } from '../../../../core/debugLog';
import { pause } from '../../../../core/values/pause';

/** Those of a moving picture that the browser has just loaded. Nothing where that would mean to load it once more. */
export async function openFrames(address: string): Promise<ImageDecoder | undefined> {
  if (!('ImageDecoder' in globalThis) || !/\.(gif|webp)(\?|$)/i.test(address)) return undefined;
  try {
    const answer = await fetch(address, { mode: 'same-origin', cache: 'only-if-cached' });
    const type = answer.headers.get('content-type') ?? '';
    const frames = new ImageDecoder({ data: await answer.arrayBuffer(), type });
    await frames.tracks.ready;
    if (Number(frames.tracks.selectedTrack?.frameCount) > 1) return frames;
    frames.close();
  } catch (error) {
    debugLog('A picture moves on, whatever becomes of its story', error);
  }
  return undefined;
}

/** Goes on from the `next` frame until the function that it returns is called. */
export function playFrames(
  frames: ImageDecoder,
  canvas: HTMLCanvasElement,
  next: { current: number },
): () => void {
  const { frameCount = 1, repetitionCount = 0 } = frames.tracks.selectedTrack ?? {};
  let isOver = false;
  const play = async () => {
    let due = performance.now();
    for (; next.current < frameCount * (repetitionCount + 1); next.current++) {
      const { image } = await frames.decode({ frameIndex: next.current % frameCount });
      await pause(due - performance.now());
      if (isOver) return image.close();
      const { displayWidth: width, displayHeight: height, duration } = image;
      // That also wipes the frame before.
      Object.assign(canvas, { width, height });
      canvas.getContext('2d')?.drawImage(image, 0, 0);
      image.close();
      due = Math.max(due + lengthOf(duration), performance.now());
    }
  };
  // They are closed with their slide.
  play().catch(() => {});
  return () => {
    isOver = true;
  };
}

/** In milliseconds. Many pictures name next to none, and all browsers take a tenth of a second for that. */
function lengthOf(microseconds: number | null): number {
  const length = (microseconds ?? 0) / 1000;
  return length > 10 ? length : 100;
}
