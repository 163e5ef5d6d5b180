import { onTestFinished } from 'vitest';
import { type AppOptions, type OpenedApp, openApp } from './openApp';

/** `openApp` for a test: it is closed at the test's end, which fails if the page had an error. */
export async function takePhone(options?: AppOptions): Promise<Omit<OpenedApp, 'close'>> {
  const { close, ...phone } = await openApp(options);
  onTestFinished(close);
  return phone;
}
