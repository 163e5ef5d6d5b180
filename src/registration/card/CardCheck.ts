import { debugLog } from '../../core/debugLog';
import { Download } from '../Download';
import type { ScannedCard } from './scanCard';

/** The document reader, for a form that wants a customer's card: to copy it, and to see that its photos are clear. */
export class CardCheck {
  readonly reader = new Download(async (onProgress) => {
    // The camera's page comes along: a tap later on must not wait for the network.
    const [{ CardReader }] = await Promise.all([import('./CardReader'), import('./scanCard')]);
    return CardReader.load(onProgress);
  });
  #card = { wasRead: false, wasAskedAgain: false };
  #examination: Promise<void> = Promise.resolve();

  dispose(): void {
    this.reader.value?.close();
  }

  /** For another card. */
  startAnew(): void {
    this.#card = { wasRead: false, wasAskedAgain: false };
    this.#examination = Promise.resolve();
  }

  /** Nothing when the customer closes the camera before the card was read. */
  async scan(): Promise<ScannedCard | undefined> {
    const reader = this.reader.value;
    if (!reader) return undefined;
    const { scanCard } = await import('./scanCard');
    const scanned = await scanCard(reader);
    if (scanned) this.#card.wasRead = true;
    return scanned;
  }

  /** Looks at a photo of the card while the customer goes on. */
  examine(photo: Blob): void {
    // Some cards can't be read however clear they are: people judge the photo that was taken on request.
    const card = this.#card;
    if (card.wasAskedAgain) card.wasRead = true;
    this.#examination = this.#examination.then(async () => {
      if (!card.wasRead && (await this.#canRead(photo))) card.wasRead = true;
    });
  }

  /** Whether the card could be read, once at least. Where there is no reader, nobody is held up. */
  async isClear(): Promise<boolean> {
    await this.#examination;
    if (this.#card.wasRead || !this.reader.value) return true;
    this.#card.wasAskedAgain = true;
    return false;
  }

  async #canRead(photo: Blob): Promise<boolean> {
    try {
      return Boolean(await this.reader.value?.read(photo));
    } catch (error) {
      debugLog('The photo is taken as it is', error);
      return true;
    }
  }
}
