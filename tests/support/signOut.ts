import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { tap } from './fingers';
import { keptOnPhone } from './phoneMemory';

export async function signOut(page: Page): Promise<void> {
  await tap(page, 'Menu');
  await tap(page, 'Se déconnecter');
  await page.waitForURL('**/welcome');
  // On a busy phone the page is there before the session has been wiped out; a restart would find it.
  await expect.poll(() => keptOnPhone(page, 'nerio')).not.toHaveProperty('logged');
}
