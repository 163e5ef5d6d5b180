import { translate } from '../../core/translations/translate';
import { ApiError } from '../ApiError';

export type OnProgress = (sentBytes: number, totalBytes: number) => void;

const CONNECT_MS = 10_000;
const STANDSTILL_MS = 60_000;

/** `fetch` doesn't tell how much it has sent. A video may take as long as it needs, provided that it moves. */
export function sendWithProgress(
  url: string,
  body: string | FormData,
  headers: Headers,
  onProgress: OnProgress = () => {},
): Promise<string> {
  const address = new URL(url, document.baseURI).href.replace(/#.*/s, '');
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest();
    let patience: ReturnType<typeof setTimeout> | undefined;
    const waitAtMost = (milliseconds: number) => {
      clearTimeout(patience);
      patience = setTimeout(() => request.abort(), milliseconds);
    };
    request.upload.onprogress = ({ loaded, total }) => {
      waitAtMost(STANDSTILL_MS);
      onProgress(loaded, total);
    };
    request.onloadend = () => {
      clearTimeout(patience);
      const { responseText, responseURL } = request;
      // The browser has followed a redirection by itself, and the file has not gone along.
      const status = responseURL && responseURL !== address ? 302 : request.status;
      if (status >= 200 && status < 300) resolve(responseText);
      else if (status) reject(new ApiError(`Error uploading file, Status code: ${status}`, status));
      else reject(new Error(translate('ERROR_WHILE_OPERATION')));
    };
    request.open('POST', address);
    request.overrideMimeType('text/plain; charset=utf-8');
    headers.forEach((value, name) => {
      request.setRequestHeader(name, value);
    });
    waitAtMost(CONNECT_MS);
    request.send(body);
  });
}
