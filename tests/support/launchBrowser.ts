import { type Browser, chromium } from 'playwright-core';
import { CERTIFICATE_MARK } from '../../sandbox/server/selfSignedCertificate';

const TRIES = 3;

/** About once in a thousand starts the browser crashes before it is up, whatever it would have been asked for. */
export async function launchBrowser(args: string[] = []): Promise<Browser> {
  for (let tries = 1; ; tries++) {
    try {
      return await chromium.launch({
        executablePath: process.env.CHROMIUM_PATH,
        args: [`--ignore-certificate-errors-spki-list=${CERTIFICATE_MARK}`, ...args],
        // On phones nothing opens beside the app without a tap.
        ignoreDefaultArgs: ['--disable-popup-blocking'],
      });
    } catch (error) {
      if (tries === TRIES || !String(error).includes('signal=SIGSEGV')) throw error;
    }
  }
}
