/** Missing from TypeScript's own list, and from many browsers. */
interface BarcodeDetector {
  detect(picture: ImageData): Promise<readonly { rawValue: string }[]>;
}
interface BarcodeDetectorClass {
  new (options: { formats: readonly string[] }): BarcodeDetector;
  getSupportedFormats(): Promise<readonly string[]>;
}

/** Gives the text of a bar code in a picture. Never fails. */
type BarCodeReader = (picture: ImageData) => Promise<string | undefined>;

/** What the browser itself can read beside QR codes, such as the bars of loyalty cards. Those of iPhones and Firefox read none. */
export async function loadBarCodeReader(): Promise<BarCodeReader | undefined> {
  const { BarcodeDetector } = globalThis as { BarcodeDetector?: BarcodeDetectorClass };
  try {
    const known = (await BarcodeDetector?.getSupportedFormats()) ?? [];
    const formats = known.filter((format) => format !== 'qr_code' && format !== 'unknown');
    if (!BarcodeDetector || !formats.length) return undefined;
    const detector = new BarcodeDetector({ formats });
    return async (picture) => {
      const [code] = await detector.detect(picture).catch(() => []);
      return code?.rawValue || undefined;
    };
  } catch {
    // Some phones lack the part that it needs. QR codes are read all the same.
    return undefined;
  }
}
