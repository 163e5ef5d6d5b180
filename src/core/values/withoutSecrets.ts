import { isRecord } from './fieldReaders';

const SECRET =
  /token|secret|password|authorization|^key$|(^|_)((pin|puk|otp)(_?code)?|(api|app|private|signing)_?key)(_|$)/;

/** What opens the customer's account, a session or a service, by the words of its name: "shipping" holds no PIN. */
export function isSecretName(name: string): boolean {
  const words = name.replace(/([a-z])(?=[A-Z])|[^a-zA-Z]+/g, '$1_');
  return SECRET.test(words.toLowerCase());
}

/** The same value without anything that is filed under the name of a secret, however deep. */
export function withoutSecrets(value: unknown): unknown {
  if (value instanceof Uint8Array) return Array.from(value);
  if (Array.isArray(value)) return value.map(withoutSecrets);
  if (!isRecord(value) || value instanceof Date || value instanceof Error) return value;
  const open = Object.entries(value).filter(([name]) => !isSecretName(name));
  return Object.fromEntries(open.map(([name, part]) => [name, withoutSecrets(part)]));
}
