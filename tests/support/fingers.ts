import { setTimeout } from 'node:timers/promises';
import type { Locator, Page } from 'playwright-core';

export async function tap(page: Page | Locator, name: string | RegExp): Promise<void> {
  await page.getByRole('button', { name, exact: true }).tap();
}

export async function sees(page: Page, text: string | RegExp): Promise<void> {
  await page.getByText(text).filter({ visible: true }).first().waitFor();
}

export async function typePin(page: Page, pin: string): Promise<void> {
  for (const digit of pin) await tap(page, digit);
  await tap(page, 'OK');
}

/** Closes the word about a payment whose end nobody knows. */
export async function takeNote(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Fermer', exact: true }).last().tap();
  await allEndsAreTold(page);
}

/** Until the phone has written that the customer knows how a payment ended, each start says that nobody does. */
export async function allEndsAreTold(page: Page): Promise<void> {
  while (await page.evaluate(countOpenEnds)) await setTimeout(20);
}

function countOpenEnds(): Promise<number> {
  return new Promise((resolve) => {
    const opening = indexedDB.open('yondo');
    opening.onsuccess = () => {
      const { result: database } = opening;
      const reading = database.transaction('values').objectStore('values').get('paymentsUnderWay');
      reading.onsuccess = () => {
        database.close();
        resolve(reading.result?.length ?? 0);
      };
    };
  });
}
