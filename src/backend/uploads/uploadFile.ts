import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { AppInfoService } from '../../platform/AppInfoService';
import { buildRequestHeaders } from '../buildRequestHeaders';
import { type Upload, uploadBase64, uploadMultipart } from './senders';

export type { Upload };

/**
 * Sends a file that the customer has picked, and gives the text of the answer. A failure carries the text for the
 * customer. `target` is a web address, or a path at the operator's.
 */
export async function uploadFile(target: string, upload: Upload & { asForm?: boolean }): Promise<string> {
  const send = upload.asForm ? uploadMultipart : uploadBase64;
  if (target.startsWith('http')) return send(target, upload);
  const url = `${container.get(AppConfig).serverBaseUrl}/${target.replace(/^\/+/, '')}`;
  const headers = new Headers(await sessionHeaders());
  headers.delete('content-type');
  for (const [name, value] of Object.entries(upload.headers ?? {})) headers.set(name, value);
  return send(url, { ...upload, headers });
}

/** Only the operator's own back end is told who sends. */
async function sessionHeaders(): Promise<Record<string, string>> {
  const app = await container.get(AppInfoService).loadAppInfo();
  return buildRequestHeaders({ config: container.get(AppConfig), session: container.get(StoreData), app });
}
