import { readFileSync } from 'node:fs';
import type { Browser, CDPSession, Page } from 'playwright-core';
import { build } from 'vite';
import { launchBrowser } from '../../tests/support/launchBrowser';
import type { BenchRow } from './BenchRow';
import type { Change, renderers } from './cards';

type Renderer = keyof typeof renderers;
/** Seconds in which the browser was busy. */
interface Effort {
  drawing: number;
  changing: number;
}

const RUNS = 5;
/** One alone is lost in what the measuring takes. */
const CHANGES = 30;

/** A page of 300 cards beside a public renderer of the same kind: drawn, and then with one value changed. */
export async function benchScreens(): Promise<BenchRow[]> {
  const bundle = await bundleCards();
  const browser = await launchBrowser();
  const best: Record<Renderer, Effort> = {
    ours: { drawing: Infinity, changing: Infinity },
    theirs: { drawing: Infinity, changing: Infinity },
  };
  // Turn by turn, so that whatever else the machine does slows both; the fastest counts.
  for (let run = 0; run < RUNS; run++) {
    for (const renderer of ['ours', 'theirs'] as const) {
      const effort = await measure(browser, bundle, renderer);
      best[renderer].drawing = Math.min(best[renderer].drawing, effort.drawing);
      best[renderer].changing = Math.min(best[renderer].changing, effort.changing);
    }
  }
  await browser.close();
  return [
    compare('300 cards of a mini-service: drawn', best.ours.drawing, best.theirs.drawing),
    compare(
      '300 cards of a mini-service: one value changed 30 times',
      best.ours.changing,
      best.theirs.changing,
    ),
  ];
}

async function measure(browser: Browser, { script, styles }: Bundle, renderer: Renderer): Promise<Effort> {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Performance.enable');
  await page.addStyleTag({ content: styles[renderer] });
  await page.addScriptTag({ content: script });
  const drawing = await busyDuring(devTools, page, async () => {
    await page.evaluate(async (name) => {
      const { cards } = window as unknown as { cards: { renderers: typeof renderers } };
      Object.assign(window, { change: await cards.renderers[name]() });
    }, renderer);
  });
  const changing = await busyDuring(devTools, page, () => page.evaluate(changeAgainAndAgain, CHANGES));
  const text = await page.evaluate('document.body.textContent');
  if (!String(text).includes(`Value ${CHANGES}`))
    throw new Error(`"${renderer}" does not show the new value`);
  await page.close();
  return { drawing, changing };
}

/** Runs in the page, each change in a frame of its own. */
async function changeAgainAndAgain(times: number): Promise<void> {
  const { change } = window as unknown as { change: Change };
  for (let value = 1; value <= times; value++) {
    change(value);
    await new Promise(requestAnimationFrame);
  }
}

async function busyDuring(devTools: CDPSession, page: Page, work: () => Promise<unknown>): Promise<number> {
  const before = await busySeconds(devTools);
  await work();
  await page.evaluate(() => new Promise((done) => requestAnimationFrame(() => setTimeout(done, 100))));
  return (await busySeconds(devTools)) - before;
}

async function busySeconds(devTools: CDPSession): Promise<number> {
  const { metrics } = await devTools.send('Performance.getMetrics');
  return metrics.find(({ name }) => name === 'TaskDuration')?.value ?? 0;
}

function compare(name: string, ours: number, theirs: number): BenchRow {
  const milliseconds = (seconds: number) => `${(seconds * 1000).toFixed(1)} ms`;
  return {
    name,
    value: milliseconds(ours),
    budget: `${milliseconds(theirs)}, a public renderer's`,
    ok: ours < theirs,
  };
}

interface Bundle {
  script: string;
  /** Each renderer is drawn with those that it brings. */
  styles: Record<Renderer, string>;
}

async function bundleCards(): Promise<Bundle> {
  const result = await build({
    configFile: false,
    logLevel: 'warn',
    define: { 'process.env.NODE_ENV': '"production"' },
    build: {
      write: false,
      cssCodeSplit: false,
      lib: { entry: 'scripts/bench/cards.ts', formats: ['iife'], name: 'cards' },
    },
  });
  const [{ output }] = result as unknown as [{ output: [{ code: string }, { source: string }] }];
  const theirs = readFileSync('node_modules/@divkitframework/divkit/dist/client.css', 'utf8');
  return { script: output[0].code, styles: { ours: output[1].source, theirs } };
}
