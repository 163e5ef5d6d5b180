import { serverNow } from '../../core/serverTime';
import { fetchWithProgress, type Progress } from '../../platform/fetchWithProgress';
import type { CardRequest } from './cardWorker';
import workerAddress from './cardWorker?worker&url';
import type { IdentityCard } from './readCard';

const ABOUT_BYTES = 19_000;

/** Reads identity cards and passports, on the phone itself. */
export class CardReader {
  /** Pictures are read one after the other. */
  #lastReading: Promise<unknown> = Promise.resolve();

  private constructor(private readonly worker: Worker) {}

  /** Fails where its code can't run: nobody would ever get an answer. */
  static async load(onProgress: Progress): Promise<CardReader> {
    const code = await fetchWithProgress(workerAddress, ABOUT_BYTES, onProgress);
    const address = URL.createObjectURL(new Blob([code], { type: 'text/javascript' }));
    const worker = new Worker(address);
    await answerOf(worker);
    return new CardReader(worker);
  }

  /** Nothing when no document can be read on the picture. */
  async read(source: Blob | HTMLVideoElement): Promise<IdentityCard | undefined> {
    const picture = await createImageBitmap(source);
    const reading = this.#lastReading.then(() => this.#exchange(picture));
    this.#lastReading = reading.catch(() => {});
    return reading;
  }

  close(): void {
    this.worker.terminate();
  }

  #exchange(picture: ImageBitmap): Promise<IdentityCard | undefined> {
    const answer = answerOf<IdentityCard | undefined>(this.worker);
    const request: CardRequest = { picture, today: new Date(serverNow()) };
    this.worker.postMessage(request, [picture]);
    return answer;
  }
}

function answerOf<T>(worker: Worker): Promise<T> {
  return new Promise((resolve, reject) => {
    worker.onmessage = ({ data }) => resolve(data);
    worker.onerror = ({ message }) => reject(new Error(message));
  });
}
