import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useGallery } from './gallery/useGallery';
import { hasFocus, swipeBack } from './support/fingers';

const open = useGallery();

const PARTNER = 'https://partner.example';
const says = (link: string) => `<script>(window.opener ?? parent).postMessage('${link}', '*')</script>`;

/** The partner's site: each path with what its page holds. */
async function openPartner(pages: Readonly<Record<string, string>>): Promise<Page> {
  const page = await open('/display');
  await page.context().route(/^https:/, (route) => {
    const { origin, pathname } = new URL(route.request().url());
    const body = pages[origin === PARTNER ? pathname : origin] ?? '';
    return route.fulfill({ contentType: 'text/html', body });
  });
  await page.getByRole('button', { name: 'web', exact: true }).click();
  return page;
}

it('a web page can close itself and open pages of the app', async () => {
  const page = await openPartner({ '/offers': says('app://back?to=/sections') });
  await page.getByRole('button', { name: 'Menu' }).waitFor();
  await page.goBack();
  await page.locator('iframe').waitFor();
  await page.frames()[1]?.evaluate(() => parent.postMessage('app://back?to=/nowhere', '*'));
  await page.getByText('Ce lien ne mène nulle part').waitFor();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await page.getByText('Ce lien ne mène nulle part').waitFor({ state: 'detached' });
  await page.frames()[1]?.evaluate(() => parent.postMessage('app://back', '*'));
  await page.locator('iframe').waitFor({ state: 'detached' });
});

it('the next site can only close itself, and has another name; a frame within can’t even do that', async () => {
  const page = await openPartner({
    '/offers': '<iframe src="https://ads.example"></iframe><a href="https://next.example">next</a>',
    'https://ads.example': `<script>top.postMessage('app://back', '*')</script>ad`,
    'https://next.example': `${says('app://back?to=/sections')}<p>here</p>`,
  });
  const site = page.frameLocator('iframe');
  const name = page.locator('h1', { hasText: 'partner.example' });
  await name.waitFor();
  await site.frameLocator('iframe').getByText('ad').waitFor();
  await site.getByText('next').click();
  await site.getByText('here').waitFor();
  await page.waitForTimeout(100);
  await expect.poll(() => page.locator('iframe').count()).toBe(1);
  await name.waitFor({ state: 'detached' });
  await page.getByRole('heading', { name: 'Autre page' }).waitFor();
  await page.frames()[1]?.evaluate(() => parent.postMessage('app://back', '*'));
  await page.locator('iframe').waitFor({ state: 'detached' });
});

it('back still leads back after a walk through a web page', async () => {
  const page = await openPartner({
    '/offers': '<a href="/two">two</a>',
    '/two': '<a href="/three">three</a>',
  });
  const site = page.frameLocator('iframe');
  const share = page.getByRole('button', { name: 'Partager la page' });
  await share.waitFor();
  await site.getByText('two').click();
  await site.getByText('three').waitFor();
  // It would send the first page.
  await share.waitFor({ state: 'detached' });
  // The phone's back gesture, within the web page.
  await swipeBack(page);
  await site.getByText('two').click();
  await site.getByText('three').click();
  await page.getByRole('button', { name: 'Fermer' }).click();
  await page.locator('iframe').waitFor({ state: 'detached' });
});

it('web pages and documents have a name and the focus, and give it back', async () => {
  const page = await openPartner({ '/offers': 'here' });
  await expect.poll(() => hasFocus(page.getByRole('dialog', { name: 'partner.example' }))).toBe(true);
  await page.frameLocator('iframe').getByText('here').waitFor();
  const isLoadedAgain = page.waitForRequest(`${PARTNER}/**`, { timeout: 1000 }).then(
    () => true,
    () => false,
  );
  await page.keyboard.press('Escape');
  await expect.poll(() => hasFocus(page.getByRole('button', { name: 'web', exact: true }))).toBe(true);
  expect(await isLoadedAgain).toBe(false);

  const opener = page.getByRole('button', { name: 'document' });
  await opener.click();
  const file = page.getByRole('dialog', { name: 'Votre document' });
  await expect.poll(() => hasFocus(file)).toBe(true);
  await page.getByRole('img', { name: /Référence : PP240312/ }).waitFor();
  await page.goBack();
  await file.waitFor({ state: 'detached' });
  await expect.poll(() => hasFocus(opener)).toBe(true);
});
