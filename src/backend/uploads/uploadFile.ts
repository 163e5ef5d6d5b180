import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { type Upload, uploadBase64, uploadMultipart } from './senders';

export type { Upload };

/**
 * Sends a file that the customer has picked, and gives the text of the answer. A failure carries the text for the
 * customer. `target` is a web address, or a path at the operator's.
 */
export function uploadFile(target: string, upload: Upload & { asForm?: boolean }): Promise<string> {
  const url = target.startsWith('http')
    ? target
    : `${container.get(AppConfig).serverBaseUrl}/${target.replace(/^\/+/, '')}`;
  return upload.asForm ? uploadMultipart(url, upload) : uploadBase64(url, upload);
}
