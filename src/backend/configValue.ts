import type { ConfigKinds } from './config/configKinds';
import { REGISTRY } from './config/registry';

interface ConfigSource {
  valueOf<K extends keyof ConfigKinds>(key: string, kind: K): ConfigKinds[K] | undefined;
  knows?(key: string): boolean;
}

let source: ConfigSource | undefined;

/** Until the app's start names the holder of the values, everybody gets their defaults. */
export function readConfigsFrom(holder: ConfigSource): void {
  source = holder;
}

/** Whether the operator has said anything of a value yet, be it that there is none. */
export function isConfigKnown(key: string): boolean {
  return source?.knows?.(key) ?? false;
}

/**
 * A tunable value of the operator, at once: what is held, else the default while the value is fetched.
 * Whoever reads one while drawing is drawn again when it arrives.
 */
export function configValue<K extends keyof ConfigKinds>(
  key: string,
  kind: K,
  defaultValue: ConfigKinds[K],
): ConfigKinds[K];
export function configValue<K extends keyof ConfigKinds>(key: string, kind: K): ConfigKinds[K] | undefined;
/** As whatever the key is known to be: for scripts, which may not say. */
export function configValue(key: string): unknown;
export function configValue(
  key: string,
  kind: keyof ConfigKinds = REGISTRY[key] ?? 'text',
  defaultValue?: unknown,
): unknown {
  return source?.valueOf(key, kind) ?? defaultValue;
}
