/** `npm run dev` tells when the file of a published page has been saved. Returns what ends the listening. */
export function onPublished(run: () => unknown): () => void {
  import.meta.hot?.on('published', run);
  return () => import.meta.hot?.off('published', run);
}
