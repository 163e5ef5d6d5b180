/**
 * Opens the phone's share sheet; false when it has none for this, or refuses because the customer's tap is too long
 * ago. A customer who changes their mind has been served.
 */
export async function openShareSheet(shared: ShareData): Promise<boolean> {
  if (!navigator.canShare?.(shared)) return false;
  try {
    await navigator.share(shared);
  } catch (error) {
    const { name } = error as DOMException;
    if (name === 'NotAllowedError') return false;
    if (name !== 'AbortError') throw error;
  }
  return true;
}
