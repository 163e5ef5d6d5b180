import { signal } from '@preact/signals';
import type { ApiClient } from '../../backend/ApiClient';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { saveFile } from '../../platform/saveFile';
import { shareFiles } from '../../platform/shareFiles';
import { showSuccessToast } from '../toasts/showSuccessToast';
import { fileDataFromMap } from './FileData';

/** A document that the back end writes on request. */
export class DocumentStore {
  /** Nothing while it loads, null when there is none. */
  readonly bytes = signal<Uint8Array | null | undefined>(undefined);

  constructor(
    private readonly api: ApiClient,
    private readonly msisdn: string,
  ) {}

  async loadDocumentFile(source: unknown): Promise<void> {
    this.bytes.value = await this.#fetch(source);
  }

  /** What came is no document after all. */
  refuse(): void {
    this.bytes.value = null;
  }

  saveViewedPdf = (): void => {
    const file = this.#makeFile();
    if (!file) return;
    saveFile(file);
    tellSaved();
  };

  shareViewedPdf = async (): Promise<void> => {
    const file = this.#makeFile();
    if (file && (await shareFiles([file])) === 'saved') tellSaved();
  };

  async #fetch(source: unknown): Promise<Uint8Array | null> {
    try {
      const bytes = await this.api.postForBytes('/download-invoice', fileDataFromMap(source, this.msisdn));
      return bytes.length ? bytes : null;
    } catch (error) {
      debugLog('The document could not be loaded', error);
      return null;
    }
  }

  #makeFile(): File | undefined {
    const bytes = this.bytes.peek();
    if (!bytes) return undefined;
    return new File([bytes as Uint8Array<ArrayBuffer>], `${Date.now()}.pdf`, { type: 'application/pdf' });
  }
}

function tellSaved(): void {
  showSuccessToast(translate('FILE_VIEWER.SAVED'));
}
