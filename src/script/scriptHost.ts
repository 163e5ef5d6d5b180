/** What the scripts' room needs from the app around it. */
export interface ScriptHost {
  log(text: string): void;
  /** The time by which scripts go, in milliseconds. */
  now(): number;
  /** The language tag of the screen being shown, such as "fr-FR"; none before there is a screen. */
  locale(): string | undefined;
}

export const scriptHost: ScriptHost = {
  log: () => {},
  now: () => Date.now(),
  locale: () => undefined,
};

export function connectScriptHost(host: Partial<ScriptHost>): void {
  Object.assign(scriptHost, host);
}
