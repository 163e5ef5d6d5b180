/**
 * Starts the app anew. A step back through the browser's history calls that off while it is under way, be it the
 * customer's or the app's own, which closes a sheet: then it is asked for again.
 */
export function restartApp(): void {
  window.addEventListener('popstate', () => location.reload());
  location.reload();
}
