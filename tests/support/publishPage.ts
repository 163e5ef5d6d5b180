import type { Page } from 'playwright-core';
import { PLATFORM_ID } from '../../sandbox/operator/appSettings';

/** Opens a page that the platform publishes for this test only. */
export async function publishPage(page: Page, screen: object): Promise<void> {
  const json = { code: 'OWN', name: 'Own', version: '1', build: 1, uiData: JSON.stringify(screen) };
  await page.route('**/services/OWN', (route) => route.fulfill({ json }));
  await page.goto(`/mini-services/${PLATFORM_ID}/OWN`);
}
