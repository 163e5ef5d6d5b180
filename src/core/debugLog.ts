const SECRET_NAMES = /pin|token|secret|password|authorization|api_?key|app_?key|otp|puk|code/i;
const MASK = '•••';

let isSilent = true;

/** Production builds stay silent; everywhere else the log tells what happens, never a secret. */
export function silenceDebugLog(silent: boolean): void {
  isSilent = silent;
}

export function debugLog(text: string, ...details: unknown[]): void {
  if (!isSilent) console.debug(text, ...details.map((detail) => maskSecrets(detail)));
}

/** The same value with everything hidden that is filed under a secret's name. */
function maskSecrets(value: unknown): unknown {
  if (value instanceof Error) return value;
  if (Array.isArray(value)) return value.map(maskSecrets);
  if (value === null || typeof value !== 'object') return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, part]) => [name, SECRET_NAMES.test(name) ? MASK : maskSecrets(part)]),
  );
}
