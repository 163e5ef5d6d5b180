import type { AddressInfo } from 'node:net';
import { serve } from '@hono/node-server';
import { type Context, Hono } from 'hono';
import type { Browser, Page } from 'playwright-core';
import { build } from 'vite';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { launchBrowser } from './support/launchBrowser';

type Senders = typeof import('../src/backend/uploads/senders');

let answer: (c: Context) => Response | Promise<Response>;
let browser: Browser;
let page: Page;
const server = serve({
  fetch: new Hono().post('*', (c) => answer(c)).get('*', (c) => c.html('')).fetch,
  port: 0,
});

beforeAll(async () => {
  browser = await launchBrowser();
  page = await browser.newPage();
  await page.clock.install();
  await page.goto(`http://localhost:${(server.address() as AddressInfo).port}`);
  await page.addScriptTag({ content: await bundleSenders() });
});

beforeEach(() => {
  answer = async (c) =>
    c.json([c.req.header('content-type'), c.req.header('x-shop'), await c.req.text()], 201);
});

afterAll(async () => {
  await browser?.close();
  server.close();
});

/** Sends a file of so many letters from the page. */
function upload(sender: keyof Senders, fieldName: string, letters = 3) {
  return page.evaluate(
    async ([sender, fieldName, letters]) => {
      const { senders } = window as unknown as { senders: Senders };
      const progress: number[][] = [];
      Object.assign(window, { progress });
      const answer = await senders[sender]('/files', {
        file: new File(['é'.repeat(letters)], 'note.txt', { type: 'text/plain' }),
        fieldName,
        fields: { title: 'Ma facture', year: 2026 },
        headers: { 'X-Shop': '7' },
        onProgress: (...step) => progress.push(step),
      }).catch((error: Error) => error.message);
      return { answer, progress };
    },
    [sender, fieldName, letters] as const,
  );
}

test('a file goes among the fields of a record, alone, or as a part of a form', async () => {
  const content = Buffer.from('ééé').toString('base64');
  const record = JSON.stringify({ title: 'Ma facture', year: 2026, photo: content });
  const sent = await upload('uploadBase64', 'photo');
  expect(JSON.parse(sent.answer)).toEqual(['application/json', '7', record]);
  expect(sent.progress.at(-1)).toEqual([record.length, record.length]);
  expect(JSON.parse((await upload('uploadBase64', '')).answer)).toEqual(['text/plain', '7', content]);

  answer = async (c) => {
    const { photo, ...fields } = await c.req.parseBody();
    return c.json([fields, (photo as File).name, await (photo as File).text()]);
  };
  const form = await upload('uploadMultipart', 'photo');
  expect(JSON.parse(form.answer)).toEqual([{ title: 'Ma facture', year: '2026' }, 'note.txt', 'ééé']);
});

test('a refusal, a redirection and a standstill fail, a long transfer does not', async () => {
  answer = (c) => c.text('too large', 413);
  expect((await upload('uploadBase64', 'photo')).answer).toBe('Error uploading file, Status code: 413');
  answer = (c) => c.redirect('/sign-in');
  expect((await upload('uploadBase64', 'photo')).answer).toBe('Error uploading file, Status code: 302');

  let finish = () => {};
  const isFinished = new Promise<void>((done) => {
    finish = done;
  });
  answer = async (c) => {
    await c.req.text();
    await isFinished;
    return c.text('stored');
  };
  const slow = upload('uploadMultipart', 'video', 2_000_000);
  await isMoving();
  await page.clock.runFor(30_000);
  finish();
  expect((await slow).answer).toBe('stored');

  answer = () => new Promise(() => {});
  const stuck = upload('uploadMultipart', 'video');
  await isMoving();
  await page.clock.runFor(60_000);
  expect((await stuck).answer).toBe('ERROR_WHILE_OPERATION');
});

const isMoving = () => expect.poll(() => page.evaluate('progress.length')).toBeGreaterThan(0);

/** The senders as a script that any page can take. */
async function bundleSenders(): Promise<string> {
  const result = await build({
    configFile: false,
    logLevel: 'warn',
    build: {
      write: false,
      lib: { entry: 'src/backend/uploads/senders.ts', formats: ['iife'], name: 'senders' },
    },
  });
  const [{ output }] = result as unknown as [{ output: [{ code: string }] }];
  return output[0].code;
}
