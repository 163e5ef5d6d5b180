import { signal } from '@preact/signals';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { encodeBase64 } from '../../script/codecs/base64';
import { type PictureSource, pickPicture } from '../../widgets/camera/pickPicture';
import type { PictureWish } from '../../widgets/camera/takePicture';
import type { PickedMedia } from '../../widgets/fields/PickedFileTile';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';

/** The back end takes all pictures in one request, over weak networks too. */
const SENT = { width: 400, height: 600, quality: 80 };

/** The photos that prove one thing. They are in memory only: nothing of them is written to the phone. */
export class PictureList {
  readonly pictures = signal<readonly PickedMedia[]>([]);

  constructor(
    private readonly limit: () => number,
    /** The key of what the customer reads when there are enough. */
    private readonly fullText = 'SELF_SUBSCRIPTION.LIMIT_OF_IMAGE',
  ) {}

  get count(): number {
    return this.pictures.value.length;
  }

  /** Gives the photo as it was taken; nothing when there is no new one. */
  async add(source: PictureSource, wish: PictureWish): Promise<File | undefined> {
    if (this.pictures.peek().length >= this.limit()) {
      showErrorToast(translate(this.fullText));
      return undefined;
    }
    try {
      const picked = await pickPicture(source, { ...SENT, ...wish });
      if (!picked) return undefined;
      const { original, ...picture } = picked;
      this.pictures.value = [...this.pictures.peek(), picture];
      return original;
    } catch (error) {
      // Phones keep photos in forms that no browser opens.
      debugLog('A picked picture can not be read', error);
      showErrorToast(translate('SELF_SUBSCRIPTION.PICTURE_UNREADABLE'));
      return undefined;
    }
  }

  remove(picture: PickedMedia): void {
    this.pictures.value = this.pictures.peek().filter((each) => each !== picture);
  }

  clear(): void {
    this.pictures.value = [];
  }

  toDataUrls(): string[] {
    return this.pictures.peek().map(({ bytes = [] }) => `data:image/jpeg;base64,${encodeBase64(bytes)}`);
  }
}
