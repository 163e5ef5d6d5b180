import { fetchFile } from './fetchFile';

/** Receives the share of a file that has come, from 0 to 1. */
export type Progress = (share: number) => void;

/** Fetches one of the app's own files. Servers that compress it don't say how long it is, so the caller does, roughly. */
export async function fetchWithProgress(
  address: string,
  aboutBytes: number,
  onProgress: Progress,
): Promise<ArrayBuffer> {
  const { body } = await fetchFile(address);
  let received = 0;
  const counted = body!.pipeThrough(
    new TransformStream<Uint8Array, Uint8Array>({
      transform(part, rest) {
        received += part.length;
        onProgress(Math.min(received / aboutBytes, 1));
        rest.enqueue(part);
      },
    }),
  );
  return new Response(counted).arrayBuffer();
}
