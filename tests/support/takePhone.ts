import type { Page } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { type AppOptions, type OpenedApp, openApp } from './openApp';
import { shareBrowser } from './sharedBrowser';

/** `openApp` for a test: it is closed at the test's end, which fails if the page had an error. */
export async function takePhone(options: AppOptions = {}): Promise<Omit<OpenedApp, 'close'>> {
  const browser = options.camera ? undefined : await shareBrowser();
  const { close, ...phone } = await openApp({ browser, ...options });
  onTestFinished(async ({ task }) => {
    if (task.result?.state === 'fail') await describeScreens(phone.page);
    await close();
  });
  return phone;
}

/** What a failed test has come to is seldom what its error says. */
async function describeScreens(page: Page): Promise<void> {
  for (const tab of page.context().pages()) {
    const text = await tab.innerText('body', { timeout: 5000 }).catch(String);
    console.error(`The phone stands at ${tab.url()}\n${text}`);
  }
}
