import { readFileSync, writeFileSync } from 'node:fs';
import { chromium, type Page } from 'playwright-core';
import { findChromium } from '../tests/support/findChromium';

interface Picture {
  source: string;
  /** The ending says how it is written: a scene weighs 4 KB as a drawing, and 60 as a photograph. */
  target: string;
  width: number;
  height: number;
}

const IMAGES = 'public/assets/v1/images';
const DRAWINGS = 'public/assets/v1/svg';
const scene = { width: 720, height: 1200 };

const PICTURES: readonly Picture[] = [
  { source: 'market', target: `${DRAWINGS}/market.svg`, ...scene },
  { source: 'baobab', target: `${DRAWINGS}/baobab.svg`, ...scene },
  { source: 'concert', target: `${DRAWINGS}/concert.svg`, ...scene },
  { source: 'meerkats', target: `${DRAWINGS}/meerkats.svg`, ...scene },
  { source: 'evening', target: `${DRAWINGS}/evening.svg`, ...scene },
  { source: 'customer', target: `${IMAGES}/user-corvane.png`, width: 192, height: 192 },
  { source: 'bank', target: `${IMAGES}/ic_bank.png`, width: 192, height: 192 },
  { source: 'error', target: `${DRAWINGS}/illustration-error-emotion.svg`, width: 320, height: 320 },
  { source: 'success', target: `${DRAWINGS}/illustration-success-emotion.svg`, width: 320, height: 320 },
  { source: 'soon', target: `${DRAWINGS}/illustration-coming-soon.svg`, width: 320, height: 320 },
  { source: 'blocked', target: `${DRAWINGS}/yondo_user-blocked.svg`, width: 320, height: 320 },
  { source: 'update', target: `${DRAWINGS}/corvane-update.svg`, width: 320, height: 320 },
  { source: 'app-icon', target: 'public/assets/app-icon.svg', width: 512, height: 512 },
  { source: 'app-icon', target: 'public/assets/icon-192.png', width: 192, height: 192 },
  { source: 'app-icon', target: 'public/assets/icon-512.png', width: 512, height: 512 },
];

/** Draws the scenes of `pictures/` into the files that the app shows. Give their names to draw only some. */
async function drawPictures(names: readonly string[]): Promise<void> {
  const browser = await chromium.launch({ executablePath: await findChromium(), args: ['--no-sandbox'] });
  const page = await browser.newPage();
  for (const picture of PICTURES) {
    if (names.length && !names.includes(picture.source)) continue;
    const file = await draw(page, picture);
    writeFileSync(picture.target, file);
    console.log(`${picture.target}  ${Math.ceil(file.length / 1024)} KB`);
  }
  await browser.close();
}

async function draw(page: Page, { source, target, ...size }: Picture): Promise<Buffer> {
  await page.setViewportSize(size);
  const [scene, parts] = [source, 'parts'].map((name) => readFileSync(`pictures/${name}.svg`, 'utf8'));
  await page.setContent(`<style>body { margin: 0 } svg { display: block }</style>${scene}${parts}`);
  if (target.endsWith('.svg')) return Buffer.from(await page.evaluate(standaloneScene));
  return page.screenshot({ omitBackground: true });
}

/** Runs in the browser: the scene as a file of its own, together with the shared parts that it uses. */
function standaloneScene(): string {
  const scene = document.querySelector('svg') as SVGSVGElement;
  const parts = document.createElementNS('http://www.w3.org/2000/svg', 'defs');
  scene.prepend(parts);
  for (let missing = true; missing; ) {
    missing = false;
    for (const [, id] of scene.outerHTML.matchAll(/(?:href="|url\(&quot;|url\()#([\w-]+)/g)) {
      if (scene.querySelector(`#${id}`)) continue;
      parts.append(document.getElementById(id as string)?.cloneNode(true) as Node);
      missing = true;
    }
  }
  if (!parts.childElementCount) parts.remove();
  return scene.outerHTML.replace(/<!--.*?-->/gs, '').replace(/\s*\n\s*/g, '');
}

await drawPictures(process.argv.slice(2));
