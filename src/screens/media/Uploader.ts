import { signal } from '@preact/signals';
import { ApiError } from '../../backend/ApiError';
import { type Upload, uploadFile } from '../../backend/uploads/uploadFile';
import { debugLog } from '../../core/debugLog';
import { chooseFile } from '../../platform/chooseFile';
import { keepAwake } from '../../platform/keepAwake';
import type { PictureLimits } from '../../platform/shrinkPicture';
import type { VideoLimits } from '../../platform/shrinkVideo';
import { pickPicture } from '../../widgets/camera/pickPicture';
import type { VideoWish } from '../../widgets/camera/takeVideo';
import { chooseSource, pickVideo } from './pickMedia';

export type FileKind = 'image' | 'video' | 'audio' | 'any';

export interface UploaderSettings extends Pick<Upload, 'fieldName' | 'fields' | 'headers'> {
  accept: FileKind;
  target: string;
  asForm: boolean;
  /** In bytes. */
  maxFileSize?: number;
  picture: PictureLimits;
  film: VideoLimits & VideoWish;
  /** The scripts of the page that want to know. */
  onReport: (sent: number, total: number) => void;
  onDone: (answer: string) => void;
  onError: (error: string, code?: string) => void;
}

const TOO_LARGE = 'FILE_SIZE_EXCEDEED';

/** Sends a file as soon as the customer has picked it. */
export class Uploader {
  /** Stays after it has been sent. */
  readonly file = signal<File | undefined>(undefined);
  readonly task = signal<'shrinking' | 'sending' | undefined>(undefined);
  /** Of the task, from 0 to 1. */
  readonly progress = signal(0);
  readonly #closed = new AbortController();

  constructor(private readonly settings: UploaderSettings) {}

  async pick(): Promise<void> {
    const file = await this.#choose();
    if (!file) return;
    const letSleep = keepAwake();
    this.#closed.signal.addEventListener('abort', letSleep);
    try {
      await this.#send(file);
    } finally {
      letSleep();
      this.task.value = undefined;
    }
  }

  dispose(): void {
    this.#closed.abort();
  }

  async #choose(): Promise<File | undefined> {
    const { accept, film, picture, onError } = this.settings;
    if (accept === 'video') return pickVideo(film);
    if (accept !== 'image') return chooseFile(accept === 'audio' ? 'audio/*' : '*/*');
    const source = await chooseSource(film.hint);
    if (!source) return undefined;
    try {
      const picked = await pickPicture(source, { ...picture, hint: film.hint });
      return picked && new File([picked.bytes ?? ''], picked.name, { type: 'image/jpeg' });
    } catch (error) {
      debugLog('A picked picture can not be read', error);
      onError('Failed to load the picture', 'PICTURE_LOAD_ERROR');
      return undefined;
    }
  }

  async #send(picked: File): Promise<void> {
    const { accept, target, maxFileSize, onReport, onDone, onError, ...upload } = this.settings;
    const file = accept === 'video' ? await this.#shrink(picked) : picked;
    if (!file || this.#closed.signal.aborted) return;
    if (maxFileSize !== undefined && file.size > maxFileSize) {
      onError('File size excedeed', TOO_LARGE);
      return;
    }
    this.file.value = file;
    this.#start('sending');
    try {
      const onProgress = (sent: number, total: number) => {
        this.progress.value = sent / total;
        onReport(sent, total);
      };
      onDone(await uploadFile(target, { ...upload, file, onProgress }));
    } catch (error) {
      debugLog('Error uploading: ... ', error);
      this.file.value = undefined;
      const isTooLarge = error instanceof ApiError && error.status === 413;
      onError((error as Error).message, isTooLarge ? TOO_LARGE : undefined);
    }
  }

  async #shrink(film: File): Promise<File | undefined> {
    this.#start('shrinking');
    try {
      const { shrinkVideo } = await import('../../platform/shrinkVideo');
      const onProgress = (share: number) => {
        this.progress.value = share;
      };
      return await shrinkVideo(film, { ...this.settings.film, onProgress, signal: this.#closed.signal });
    } catch (error) {
      if (this.#closed.signal.aborted) return undefined;
      debugLog('Error while loading video ', error);
      this.settings.onError('Failed to load the video', 'VIDEO_LOAD_ERROR');
      return undefined;
    }
  }

  #start(task: 'shrinking' | 'sending'): void {
    this.progress.value = 0;
    this.task.value = task;
  }
}
