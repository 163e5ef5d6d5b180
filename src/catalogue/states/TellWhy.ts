/** Tells the customer why something doesn't open. */
export type TellWhy = () => Promise<void>;

/** For a tap: takes what `closedAt` and its like give. The customer is told why when it is closed. */
export async function isOpenOrTold(closed: Promise<TellWhy | undefined>): Promise<boolean> {
  const tellWhy = await closed;
  await tellWhy?.();
  return !tellWhy;
}
