/** "blocked": the customer has refused for good, and the browser no longer asks. */
type PermissionStatus = 'granted' | 'denied' | 'blocked';

const FAULTS = new Set(['NotFoundError', 'NotReadableError', 'OverconstrainedError', 'AbortError']);

/** Asks the customer where the browser doesn't know the answer yet. */
export async function requestCameraPermission(): Promise<PermissionStatus> {
  const known = await readState();
  if (known !== 'prompt') return known === 'granted' ? 'granted' : 'blocked';
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });
    for (const track of stream.getTracks()) track.stop();
    return 'granted';
  } catch (error) {
    if ((await readState()) === 'denied') return 'blocked';
    // Nobody has refused a camera that is missing or in use: whoever opens it can tell.
    return error instanceof Error && FAULTS.has(error.name) ? 'granted' : 'denied';
  }
}

/** Browsers that can't tell are taken for undecided. */
async function readState(): Promise<PermissionState> {
  try {
    return (await navigator.permissions.query({ name: 'camera' })).state;
  } catch {
    return 'prompt';
  }
}
