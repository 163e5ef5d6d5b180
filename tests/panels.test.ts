import type { BrowserContextOptions, Locator, Page, Route } from 'playwright-core';
import { expect, it } from 'vitest';
import { useGallery } from './gallery/useGallery';
import { drag, hasFocus } from './support/fingers';

const openPage = useGallery();
const open = (options?: BrowserContextOptions) => openPage('/', options);
const answer = (page: Page) => page.locator('output');

const pull = (target: Locator, pixels: number) => drag(target, { down: pixels });

it('a sheet holds the focus and gives it back', async () => {
  const page = await open();
  const opener = page.getByRole('button', { name: 'success' });
  await opener.focus();
  await page.keyboard.press('Enter');
  const dialog = page.getByRole('dialog');
  await dialog.waitFor();
  for (let step = 0; step < 4; step++) {
    const holdsFocus = () =>
      dialog.evaluate(
        (it) => it.contains(document.activeElement) || document.activeElement === document.body,
      );
    await expect.poll(holdsFocus).toBe(true);
    await page.keyboard.press('Tab');
  }
  await page.keyboard.press('Escape');
  await expect.poll(() => hasFocus(opener)).toBe(true);
});

it('a card that closes at once gives the focus back, too', async () => {
  const page = await open();
  await page.clock.install();
  const opener = page.getByRole('button', { name: 'success' });
  await opener.focus();
  // Nothing that waits for a frame or a moment happens now.
  await page.clock.pauseAt(Date.now() + 60_000);
  await page.keyboard.press('Enter');
  await page.getByRole('dialog').waitFor();
  await expect.poll(() => hasFocus(opener)).toBe(false);
  await page.goBack();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await page.clock.resume();
  await expect.poll(() => hasFocus(opener)).toBe(true);
});

it('nothing of a sheet shines through the one above it', async () => {
  const page = await open();
  await page.getByRole('button', { name: 'sheet' }).tap();
  const sheets = page.locator('[role=dialog]');
  await sheets.waitFor();
  await page.evaluate(() => {
    const openers = [...document.querySelectorAll('button')];
    openers.find((it) => it.textContent === 'success')?.click();
  });
  await expect.poll(() => sheets.count()).toBe(2);
  // Its picture fades in once it has come.
  const picture = sheets.last().locator('img');
  await expect.poll(() => picture.evaluate((it) => getComputedStyle(it).opacity)).toBe('1');
  await sheets.last().evaluate((it) => Promise.all(it.getAnimations().map(({ finished }) => finished)));
  const { x = 0, y = 0, width = 0, height = 0 } = (await sheets.last().boundingBox()) ?? {};
  // Its corners are round.
  const look = () => page.screenshot({ clip: { x, y: y + 40, width, height: height - 40 } });
  const seen = await look();
  await sheets.first().evaluate((it) => it.remove());
  expect(seen.equals(await look())).toBe(true);
});

it('a double tap closes the sheet and touches nothing beneath', async () => {
  const page = await open();
  await page.getByRole('button', { name: 'dialog' }).tap();
  // A dialog that has only just appeared takes no taps.
  const button = page.getByRole('dialog').getByRole('button');
  await button.tap({ trial: true });
  const close = await button.boundingBox();
  if (!close) throw new Error('The dialog has no button');
  await page.evaluate(() => {
    addEventListener('click', ({ target }) => {
      const isBeneath =
        target instanceof Element && target.matches('button') && !target.closest('[role=dialog]');
      if (isBeneath) document.body.dataset.tapped = 'beneath';
    });
  });
  await page.mouse.dblclick(close.x + 20, close.y + 20);
  await expect.poll(() => answer(page).textContent()).toBe('false');
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0);
  await expect.poll(() => page.locator('body').getAttribute('data-tapped')).toBeNull();
});

it('a finger pulls a sheet away, or lets it come back', async () => {
  const page = await open();
  const sheet = page.getByRole('dialog');
  await page.getByRole('button', { name: 'sheet' }).tap();
  await pull(sheet, 40);
  await expect.poll(() => answer(page).textContent()).toBe('…');

  // Whoever draws downwards, such as a signature, doesn't pull.
  await sheet.evaluate((it) => {
    const pad = Object.assign(document.createElement('canvas'), { height: 200 });
    pad.style.touchAction = 'none';
    it.append(pad);
  });
  await pull(page.locator('canvas'), 160);
  await expect.poll(() => answer(page).textContent()).toBe('…');

  await pull(sheet, 160);
  await expect.poll(() => answer(page).textContent()).toBe('false');
});

it('pulling a page down brings it up to date once', async () => {
  const page = await open();
  await page.getByRole('button', { name: 'sections' }).tap();
  const body = page.getByRole('main').last();
  await body.getByText('0×').waitFor();
  const asked: Route[] = [];
  await page.route('**/news', (route) => void asked.push(route));
  await pull(body, 120);
  await expect.poll(() => asked.length).toBe(1);
  await pull(body, 120);
  await asked[0]?.fulfill();
  await body.getByText('1×').waitFor();
  expect(asked).toHaveLength(1);
});

it('a page keeps its place while another lies over it', async () => {
  const page = await open({ viewport: { width: 360, height: 420 } });
  const body = page.locator('main').first();
  await body.evaluate((it) => it.scrollTo(0, 150));
  await page.getByRole('button', { name: 'sections' }).dispatchEvent('click');
  await page.getByRole('button', { name: 'Menu' }).waitFor();
  await page.goBack();
  await expect.poll(() => page.locator('main').count()).toBe(1);
  await expect.poll(() => body.evaluate((it) => it.scrollTop)).toBe(150);
});

it('a formatted text from outside brings no code, none of the app’s looks, and only links that a phone may follow', async () => {
  const page = await open();
  const html = `<h3 class="primary _page_1" onclick="x()" style="color:red">A</h3><script>x()</script><iframe src="/x"></iframe>
    <a href="javascript:x()">b</a><a href="//other.example" class="_page_1">c</a><a href="https://corvane.example/d">d</a><a href="tel:100">e</a><img src="https://corvane.example/g.png" alt="g" onerror="x()"><a href="sms:100">h</a><a href="data:text/html,x">i</a><a href="/gone">f</a>`;
  await page.evaluate((info) => {
    (window as unknown as { showHtmlInfoSheet(options: object): void }).showHtmlInfoSheet({ info });
  }, html);
  const text = page.getByRole('dialog').locator('div:has(> h3)');
  expect((await text.innerHTML()).replace(/\s*\n\s*/g, '')).toBe(
    '<h3 class="primary">A</h3><a>b</a><a>c</a><a href="https://corvane.example/d">d</a><a href="tel:100">e</a><img src="https://corvane.example/g.png" alt="g"><a href="sms:100">h</a><a>i</a><a href="/gone">f</a>',
  );
  await page.getByRole('link', { name: 'f' }).tap();
  await page.getByText('Pas disponible').waitFor();
});

it('an information sheet is as tall as a finger pulls it, and closes when it is pulled far down', async () => {
  const page = await open();
  await page.getByRole('button', { name: 'terms' }).tap();
  const sheet = page.getByRole('dialog');
  const head = sheet.locator('h2').first();
  const heightOf = async () => (await sheet.boundingBox())?.height ?? 0;
  const before = await heightOf();
  await drag(head, { down: 200 });
  await expect.poll(heightOf).toBeLessThan(before - 150);
  await drag(head, { down: -200 });
  await expect.poll(heightOf).toBeGreaterThan(before - 50);
  await drag(head, { down: 700 });
  await sheet.waitFor({ state: 'detached' });
});

it('a formatted text can be read without the code that cleans it', async () => {
  const page = await open();
  await page.route(/purify/, (route) => route.abort());
  await page.getByRole('button', { name: 'terms' }).tap();
  const text = await page.getByRole('dialog').getByText('1. Conditions').innerText();
  expect(text.split('\n').slice(0, 2)).toEqual(['1. Conditions', expect.stringMatching(/^Vous pouvez/)]);
});
