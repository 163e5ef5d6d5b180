import { type OnProgress, sendWithProgress } from './sendWithProgress';

export interface Upload {
  file: File;
  /** What the receiver calls the file. */
  fieldName: string;
  /** Sent beside the file. */
  fields?: Readonly<Record<string, unknown>>;
  headers?: Headers | Readonly<Record<string, string>>;
  onProgress?: OnProgress;
}

/** The file in Base64, as one of the fields of a JSON record; without a field name it goes alone. */
export async function uploadBase64(url: string, upload: Upload): Promise<string> {
  const { file, fieldName, fields, headers, onProgress } = upload;
  const content = await readBase64(file);
  const all = new Headers(headers);
  if (!all.has('content-type')) all.set('content-type', fieldName ? 'application/json' : 'text/plain');
  const body = fieldName ? JSON.stringify({ ...fields, [fieldName]: content }) : content;
  return sendWithProgress(url, body, all, onProgress);
}

export function uploadMultipart(url: string, upload: Upload): Promise<string> {
  const { file, fieldName, fields = {}, headers, onProgress } = upload;
  const form = new FormData();
  form.append(fieldName, file);
  for (const [name, value] of Object.entries(fields)) form.append(name, String(value));
  const all = new Headers(headers);
  // Only the browser knows the boundary that it puts between the parts.
  all.delete('content-type');
  return sendWithProgress(url, form, all, onProgress);
}

function readBase64(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).split(',')[1] ?? '');
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });
}
