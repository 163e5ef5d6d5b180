import type { Page } from 'playwright-core';

export async function tap(page: Page, name: string | RegExp): Promise<void> {
  await page.getByRole('button', { name, exact: true }).tap();
}

export async function sees(page: Page, text: string | RegExp): Promise<void> {
  await page.getByText(text).first().waitFor();
}

export async function typePin(page: Page, pin: string): Promise<void> {
  for (const digit of pin) await tap(page, digit);
  await tap(page, 'OK');
}
