/** A page of our own: its status may be read, whatever other sites allow. The query keeps the offline copy out of it. */
const PROBE = '/manifest.webmanifest?probe';
const TIMEOUT = 5000;

export async function checkInternet(): Promise<boolean> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), TIMEOUT);
  try {
    return (await fetch(PROBE, { cache: 'no-store', signal: abort.signal })).status === 200;
  } catch {
    // Not reaching it is the answer.
    return false;
  } finally {
    clearTimeout(timer);
  }
}
