import { serverNow } from '../../core/serverTime';
import { fetchWithProgress, type Progress } from '../../platform/fetchWithProgress';
import type { CardRequest } from './cardWorker';
import workerAddress from './cardWorker?worker&url';
import type { IdentityCard } from './readCard';

const ABOUT_BYTES = 19_000;

/** Reads identity cards and passports, on the phone itself. */
export class CardReader {
  #worker: Worker;
  /** Pictures are read one after the other. */
  #lastReading: Promise<unknown> = Promise.resolve();

  private constructor(code: ArrayBuffer) {
    const address = URL.createObjectURL(new Blob([code], { type: 'text/javascript' }));
    this.#worker = new Worker(address);
  }

  static async load(onProgress: Progress): Promise<CardReader> {
    return new CardReader(await fetchWithProgress(workerAddress, ABOUT_BYTES, onProgress));
  }

  /** Nothing when no document can be read on the picture. */
  async read(source: Blob | HTMLVideoElement): Promise<IdentityCard | undefined> {
    const picture = await createImageBitmap(source);
    const reading = this.#lastReading.then(() => this.#exchange(picture));
    this.#lastReading = reading.catch(() => {});
    return reading;
  }

  close(): void {
    this.#worker.terminate();
  }

  #exchange(picture: ImageBitmap): Promise<IdentityCard | undefined> {
    return new Promise((resolve, reject) => {
      this.#worker.onmessage = ({ data }) => resolve(data);
      this.#worker.onerror = ({ message }) => reject(new Error(message));
      const request: CardRequest = { picture, today: new Date(serverNow()) };
      this.#worker.postMessage(request, [picture]);
    });
  }
}
