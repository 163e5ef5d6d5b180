import { debugLog } from '../../core/debugLog';
import { loadBarCodeReader } from '../../platform/loadBarCodeReader';

const SIDE_PX = 720;
/** Takes the place of what is no UTF-8. */
const UNREADABLE = '\ufffd';

export interface ScannedCode {
  text: string;
  /** It was no QR code: not all who read one read the other. */
  hasBars: boolean;
}

/** Gives the code that a picture shows; nothing without one. */
export type QrReader = (picture: HTMLVideoElement) => Promise<ScannedCode | undefined>;

type BarReader = (picture: ImageData) => Promise<string | undefined>;

/**
 * The reader looks at the middle of the picture, where the frame is, and every other time closer: for small codes. It
 * takes bar codes, too.
 */
export async function loadQrReader(): Promise<QrReader> {
  let readBarCode: BarReader | undefined;
  // It may be late, or not come at all: QR codes are read from the start.
  void loadBarReader().then(
    (reader) => {
      readBarCode = reader;
    },
    (error) => debugLog('Only QR codes are read', error),
  );
  const { default: decode } = await import('qr/decode.js');
  const canvas = document.createElement('canvas');
  canvas.width = SIDE_PX;
  canvas.height = SIDE_PX;
  const pen = canvas.getContext('2d', { willReadFrequently: true }) as CanvasRenderingContext2D;
  let isClose = false;

  return async (picture) => {
    const { videoWidth: width, videoHeight: height } = picture;
    const side = Math.min(width, height) / (isClose ? 2 : 1);
    isClose = !isClose;
    pen.drawImage(picture, (width - side) / 2, (height - side) / 2, side, side, 0, 0, SIDE_PX, SIDE_PX);
    const image = pen.getImageData(0, 0, SIDE_PX, SIDE_PX);
    try {
      const plain = decode(image);
      const text = plain.includes(UNREADABLE) ? decode(image, { textDecoder: readWestern }) : plain;
      return { text, hasBars: false };
    } catch {
      // Most pictures show no QR code, and the decoder fails on each of them.
      const text = await readBarCode?.(image);
      return text ? { text, hasBars: true } : undefined;
    }
  };
}

/** Only phones whose browser has no reader of its own load ours. */
async function loadBarReader(): Promise<BarReader> {
  const ofBrowser = await loadBarCodeReader();
  if (ofBrowser) return ofBrowser;
  const { readBars } = await import('./bars/readBars');
  return async (picture) => readBars(picture);
}

/** Many older codes hold such letters without saying so. */
function readWestern(bytes: Uint8Array): string {
  return new TextDecoder('latin1').decode(bytes);
}
