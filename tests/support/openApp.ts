import { copyFileSync, mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { extname, join } from 'node:path';
import type { Browser, BrowserContext, Page } from 'playwright-core';
import { type Sandbox, startSandbox } from '../../sandbox/startSandbox';
import { ownStepsTaken } from './fingers';
import { launchBrowser } from './launchBrowser';
import { keptOnPhone, recallPhone } from './phoneMemory';

export interface AppOptions {
  /** Who is signed in, mostly as after a restart: a test of the sign-in itself follows `world.codes.loginLink`. */
  as?: string | number;
  language?: 'fr' | 'en';
  dark?: boolean;
  /** The page to open, or "" for none yet; without it the app starts as it does for the customer. */
  path?: string;
  /** Keeps the app on the phone, as browsers do from the first visit on. */
  isInstalled?: boolean;
  /** What the phone's cameras see: a JPEG file, or a film such as `filmCode` makes. */
  camera?: string;
  /** Where the phone is; without it the customer lets nobody know. */
  position?: { latitude: number; longitude: number };
  /** To share one between several phones; it stays open then. */
  sandbox?: Sandbox;
  /** As with the sandbox. Cameras need one of their own. */
  browser?: Browser;
  /** Files come compressed, as over a real network; on one machine that only takes time. */
  isFar?: boolean;
}

export interface OpenedApp {
  page: Page;
  sandbox: Sandbox;
  /** What the cameras see from the next time on that the app opens one: a file of the same kind as before. */
  pointCameraAt(picture: string): void;
  /** Fails when the page had an error that nobody handled. */
  close(): Promise<void>;
}

const PHONE = { width: 390, height: 844 };

/** The built app on a phone of its own, talking to a sandbox. */
export async function openApp(options: AppOptions = {}): Promise<OpenedApp> {
  const sandbox = options.sandbox ?? (await startSandbox({ appFolder: process.env.YONDO_BUILD }));
  // A JPEG file is a film of one picture.
  const kind = extname(options.camera ?? '').replace('.jpg', '.mjpeg');
  const film = join(mkdtempSync(join(tmpdir(), 'yondo-camera-')), `camera${kind}`);
  const pointCameraAt = (picture: string) => copyFileSync(picture, film);
  if (options.camera) pointCameraAt(options.camera);
  const browser = options.browser ?? (await launchBrowser(options.camera ? cameraPlaying(film) : []));
  const context = await browser.newContext({
    baseURL: sandbox.url,
    // For what a test asks by itself; the browser knows the sandbox's certificate.
    ignoreHTTPSErrors: true,
    viewport: PHONE,
    deviceScaleFactor: 2,
    isMobile: true,
    hasTouch: true,
    locale: options.language === 'en' ? 'en-GB' : 'fr-FR',
    colorScheme: options.dark ? 'dark' : 'light',
    reducedMotion: 'reduce',
    permissions: [...(options.camera ? ['camera'] : []), ...(options.position ? ['geolocation'] : [])],
    geolocation: options.position,
    serviceWorkers: options.isInstalled ? 'allow' : 'block',
    extraHTTPHeaders: options.isFar ? {} : { 'accept-encoding': 'identity' },
  });
  if (options.language) await startInLanguage(context, options.language);
  // A busy machine may be ten times slower than a quiet one.
  context.setDefaultTimeout(40_000);
  await context.addInitScript(noteSteps);
  // Scripts run by `tsx` call it in each function that they send into the page.
  await context.addInitScript('globalThis.__name = (it) => it');
  context.on('page', moveBetweenSteps);
  const page = await context.newPage();
  // No test waits for a motion, nor for the moment in which a new page takes no taps.
  const devTools = await context.newCDPSession(page);
  await devTools.send('Animation.enable');
  await devTools.send('Animation.setPlaybackRate', { playbackRate: 100 });
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));

  const close = async () => {
    // What a test still holds back ends with its phone.
    await Promise.all(context.pages().map((tab) => tab.unrouteAll({ behavior: 'ignoreErrors' })));
    await (options.browser ? context : browser).close();
    if (!options.sandbox) await sandbox.close();
    if (errors.length)
      throw new Error(`The page had errors:\n${errors.map(({ stack }) => stack).join('\n')}`);
  };

  try {
    const start = options.as ? await signIn(page, sandbox, options) : '/';
    const path = options.path ?? start;
    if (path) await page.goto(path);
  } catch (error) {
    const shown = await page.innerText('body');
    await close();
    throw new Error(`The phone stopped here:\n${shown}`, { cause: error });
  }
  return { page, sandbox, pointCameraAt, close };
}

/** For each tab: nobody moves while the app does. */
function moveBetweenSteps(page: Page): void {
  const { goto, reload, goBack, waitForURL } = page;
  page.goto = (...visit) => betweenSteps(page, () => goto.apply(page, visit));
  page.reload = (...options) => betweenSteps(page, () => reload.apply(page, options));
  page.goBack = async (...options) => {
    await ownStepsTaken(page);
    return goBack.apply(page, options);
  };
  // Whoever waits for an address is told of any visit that fails, a restart that the app makes once more included.
  page.waitForURL = (...wanted) => throughRestarts(() => waitForURL.apply(page, wanted));
}

async function betweenSteps<T>(page: Page, visit: () => Promise<T>): Promise<T> {
  await ownStepsTaken(page);
  return throughRestarts(visit);
}

/** A step or a restart that the app begins at that very moment cuts off what is under way. */
async function throughRestarts<T>(visit: () => Promise<T>, tries = 5): Promise<T> {
  try {
    return await visit();
  } catch (error) {
    const isCutOff = /net::ERR_ABORTED|interrupted by another navigation/.test(String(error));
    if (!isCutOff || tries === 1) throw error;
    return throughRestarts(visit, tries - 1);
  }
}

/** Runs in the page. */
function noteSteps(): void {
  const { traverseTo } = Navigation.prototype;
  Navigation.prototype.traverseTo = function (...target) {
    const step = traverseTo.apply(this, target);
    Object.assign(window, { lastStep: step.finished });
    return step;
  };
}

function cameraPlaying(film: string): string[] {
  return [
    '--use-fake-device-for-media-stream',
    '--use-fake-ui-for-media-stream',
    `--use-file-for-fake-video-capture=${film}`,
  ];
}

/** Gives the page to open next; nothing when the customer is there already. */
async function signIn(page: Page, sandbox: Sandbox, options: AppOptions): Promise<string | undefined> {
  const msisdn = String(options.as);
  // What a test has changed beforehand may change the sign-in, too.
  const isUsual = !options.sandbox && !options.language && !options.isInstalled;
  if (isUsual && (await recallPhone(page.context(), sandbox, msisdn))) return '/home/';
  await page.goto(sandbox.world.codes.loginLink(msisdn));
  await page.waitForURL('**/home/**');
  // The app doesn't wait for a slow phone: a test that opens another page at once would begin it signed out.
  while (!(await isNoted(page))) await page.waitForTimeout(100);
  return undefined;
}

async function isNoted(page: Page): Promise<boolean> {
  const session = (await keptOnPhone(page, 'nerio')) as { accessToken?: string } | undefined;
  return Boolean(session?.accessToken);
}

/** As if the operator had set this language for everybody. */
async function startInLanguage(context: BrowserContext, language: string): Promise<void> {
  await context.route('**/configs/release/prod/app.json', async (route) => {
    const answer = await route.fetch();
    await route.fulfill({ response: answer, json: { ...(await answer.json()), defaultLang: language } });
  });
}
