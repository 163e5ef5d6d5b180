import { spawn, spawnSync } from 'node:child_process';
import { Builder, By, Capabilities, type WebDriver } from 'selenium-webdriver';
import { onTestFinished } from 'vitest';
import { freePort } from './freePort';

const DRIVER = 'WebKitWebDriver';
const PATIENCE_MS = 30_000;

/** Debian's "webkit2gtk-driver" and "xvfb": the engine of iPhones, without the phone. */
export function hasSafari(): boolean {
  return [DRIVER, 'xvfb-run'].every((name) => spawnSync('which', [name]).status === 0);
}

/** As wide as a phone, for one test. */
export async function openSafari(): Promise<WebDriver> {
  const port = await freePort();
  // In a container the browser can't shut itself in.
  const env = { ...process.env, WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS: '1' };
  const driver = spawn('xvfb-run', ['-a', DRIVER, `--port=${port}`], {
    env,
    detached: true,
    stdio: 'ignore',
  });
  onTestFinished(() => void process.kill(-Number(driver.pid)));
  const safari = await openOnce(port);
  await safari.manage().window().setRect({ x: 0, y: 0, width: 430, height: 900 });
  return safari;
}

async function openOnce(port: number, tries = 20): Promise<WebDriver> {
  try {
    const browser = new Capabilities({ browserName: 'MiniBrowser' });
    return await new Builder().usingServer(`http://localhost:${port}`).withCapabilities(browser).build();
  } catch (error) {
    if (!tries) throw error;
    await new Promise((resolve) => setTimeout(resolve, 500));
    return openOnce(port, tries - 1);
  }
}

export async function tapIn(safari: WebDriver, name: string): Promise<void> {
  const buttons = By.xpath(`//button[normalize-space()="${name}" or @aria-label="${name}"]`);
  const tap = async () => {
    const button = (await safari.findElements(buttons)).at(-1);
    // What has only just appeared takes no tap.
    return button?.click().then(
      () => true,
      () => false,
    );
  };
  await safari.wait(tap, PATIENCE_MS, `Nobody can tap "${name}"`);
}

export async function seesIn(safari: WebDriver, words: string): Promise<void> {
  const shown = async () => (await safari.findElement(By.css('body')).getText()).includes(words);
  await safari.wait(shown, PATIENCE_MS, `Nobody sees "${words}"`);
}
