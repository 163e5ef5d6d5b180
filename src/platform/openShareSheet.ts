/** By the browser's names for them. The second is a second tap, beneath whose finger the sheet is opening already. */
const SERVED = ['AbortError', 'InvalidStateError'];

/**
 * Opens the phone's share sheet; false when it has none for this, or refuses, such as when the customer's tap is too long
 * ago. A customer who changes their mind has been served.
 */
export async function openShareSheet(shared: ShareData): Promise<boolean> {
  if (!navigator.canShare?.(shared)) return false;
  try {
    await navigator.share(shared);
    return true;
  } catch (error) {
    return SERVED.includes((error as DOMException).name);
  }
}
