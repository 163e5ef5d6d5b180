/** The query keeps the offline copy out of it. */
const OWN_PICTURE = '/assets/app-icon.svg?probe';
const TIMEOUT_MS = 5000;

/** Whether the app's own host answers: a public Wi-Fi, or a host under repair, answers everything with some web page. */
export async function checkInternet(): Promise<boolean> {
  try {
    const signal = AbortSignal.timeout(TIMEOUT_MS);
    const { status, headers } = await fetch(OWN_PICTURE, { method: 'HEAD', cache: 'no-store', signal });
    return status === 200 && /svg/.test(headers.get('content-type') ?? '');
  } catch {
    // Not reaching it is the answer.
    return false;
  }
}
