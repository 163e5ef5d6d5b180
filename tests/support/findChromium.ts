import { existsSync, mkdirSync, mkdtempSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { delimiter, join, resolve } from 'node:path';

/** The browser that comes with the packages, so that all machines test with the same; it is made for Linux on x64. */
export async function findChromium(): Promise<string> {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH;
  return process.platform === 'linux' && process.arch === 'x64' ? packagedChromium() : installedChromium();
}

function installedChromium(): string {
  const folders = (process.env.PATH ?? '').split(delimiter);
  const file = folders.map((folder) => join(folder, 'chromium')).find((path) => existsSync(path));
  if (!file) throw new Error('No browser to test with: CHROMIUM_PATH has to name a Chromium');
  return file;
}

/** Comes with the system libraries and the fonts that a bare machine lacks. */
async function packagedChromium(): Promise<string> {
  const folder = resolve('node_modules/.cache/chromium');
  if (!existsSync(folder)) await unpackTo(folder);
  process.env.LD_LIBRARY_PATH = join(folder, 'al2023/lib');
  process.env.FONTCONFIG_PATH = join(folder, 'fonts');
  return join(folder, 'chromium');
}

/** The package unpacks into the folder for temporary files, and the libraries only where it sees a certain cloud. */
async function unpackTo(folder: string): Promise<void> {
  mkdirSync(resolve(folder, '..'), { recursive: true });
  const unfinished = mkdtempSync(`${folder}-`);
  const { TMPDIR = '' } = process.env;
  Object.assign(process.env, { TMPDIR: unfinished, AWS_EXECUTION_ENV: 'AWS_Lambda_nodejs20.x' });
  const { default: chromium } = await import('@sparticuz/chromium');
  await chromium.executablePath();
  process.env.TMPDIR = TMPDIR;

  const fonts = join(unfinished, 'fonts/fonts.conf');
  writeFileSync(fonts, readFileSync(fonts, 'utf8').replaceAll('/tmp/fonts', join(folder, 'fonts')));
  renameSync(unfinished, folder);
}
