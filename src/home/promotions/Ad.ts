/** A picture with which the operator promotes an offer. */
export interface Ad {
  id: string;
  title: string;
  image: string;
}

/** Advertisements that are no picture have no place on home. */
export function readAd(row: unknown): Ad | undefined {
  const { id, title, type, media } = (row ?? {}) as Record<string, unknown>;
  const isPicture = !/^(video|text|audio)$/i.test(String(type));
  if (!isPicture || typeof media !== 'string' || !media) return undefined;
  return { id: String(id), title: typeof title === 'string' ? title : '', image: media };
}
