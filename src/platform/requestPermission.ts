export type Permission = 'camera' | 'location';

/** "blocked": the customer has refused for good, and the browser no longer asks. */
type PermissionStatus = 'granted' | 'denied' | 'blocked';

const BROWSER_NAMES = { camera: 'camera', location: 'geolocation' } as const;

/** What makes the browser ask. */
const USES: Readonly<Record<Permission, () => Promise<void>>> = {
  camera: async () => {
    const stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });
    for (const track of stream.getTracks()) track.stop();
  },
  location: () =>
    new Promise((resolve, reject) => {
      const judge = ({ code, PERMISSION_DENIED }: GeolocationPositionError) =>
        code === PERMISSION_DENIED ? reject() : resolve();
      navigator.geolocation.getCurrentPosition(() => resolve(), judge, {
        timeout: 5000,
        maximumAge: Infinity,
      });
    }),
};

const FAULTS = new Set(['NotFoundError', 'NotReadableError', 'OverconstrainedError', 'AbortError']);

/** Asks the customer where the browser doesn't know the answer yet. */
export async function requestPermission(permission: Permission): Promise<PermissionStatus> {
  const known = await readState(permission);
  if (known !== 'prompt') return known === 'granted' ? 'granted' : 'blocked';
  try {
    await USES[permission]();
    return 'granted';
  } catch (error) {
    if ((await readState(permission)) === 'denied') return 'blocked';
    // Nobody has refused a camera that is missing or in use: whoever opens it can tell.
    return error instanceof Error && FAULTS.has(error.name) ? 'granted' : 'denied';
  }
}

/** Browsers that can't tell are taken for undecided. */
async function readState(permission: Permission): Promise<PermissionState> {
  try {
    return (await navigator.permissions.query({ name: BROWSER_NAMES[permission] })).state;
  } catch {
    return 'prompt';
  }
}
