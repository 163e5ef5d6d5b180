/*
 * Fetches a document's bytes when `bytes.load` is called and makes a PDF file of them to save or
 * share. Both ways build the file from the loaded value and do nothing while there is none.
 */
import type { ApiClient } from '../../backend/ApiClient';
import { Loaded } from '../../backend/Loaded';
import { translate } from '../../core/translations/translate';
import { saveFile } from '../../platform/saveFile';
import { shareFiles } from '../../platform/shareFiles';
import { showSuccessToast } from '../toasts/showSuccessToast';
import { readFileData } from './FileData';

/** A document that the back end writes on request. */
export class DocumentStore {
  /**
   * These functions run only after the constructor has set `api`, `msisdn` and `source`, so the
   * field may stand before it.
   */
  readonly bytes = new Loaded(
    async () => {
      const bytes = await this.api.postForBytes('/download-invoice', readFileData(this.source, this.msisdn));
      // Makes an empty answer a failure, so the customer sees the error text and no file of zero
      // bytes is handed out.
      if (!bytes.length) throw new TypeError('The document is empty');
      return bytes;
    },
    () => translate('FILE_VIEWER.ERROR'),
  );

  constructor(
    private readonly api: ApiClient,
    private readonly msisdn: string,
    /** What is known of the document. */
    private readonly source: unknown,
  ) {}

  /**
   * An arrow function, as the header button gets it without its store and `this` must still hold.
   */
  saveViewedPdf = (): void => {
    const file = this.#makeFile();
    if (!file) return;
    saveFile(file);
    tellSaved();
  };

  shareViewedPdf = async (): Promise<void> => {
    const file = this.#makeFile();
    // Sharing can also end with the file being saved, and only then is the toast due.
    if (file && (await shareFiles([file])) === 'saved') tellSaved();
  };

  #makeFile(): File | undefined {
    const bytes = this.bytes.value;
    if (!bytes) return undefined;
    return new File([bytes as Uint8Array<ArrayBuffer>], `${Date.now()}.pdf`, { type: 'application/pdf' });
  }
}

function tellSaved(): void {
  showSuccessToast(translate('FILE_VIEWER.SAVED'));
}
