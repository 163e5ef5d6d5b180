import { setTimeout } from 'node:timers/promises';
import type { CDPSession } from 'playwright-core';
import { expect, test } from 'vitest';
import { swipeBack, tap } from './support/fingers';
import { takePhone } from './support/takePhone';

/** The picture of an empty screen is a fraction as large as that of a page. */
const EMPTY = 0.4;

/** All other tests run without motion, and see only how it ends. */
test('no step from page to page shows an empty screen', async () => {
  const { page } = await takePhone({ as: 71000001 });
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Animation.enable');
  await devTools.send('Animation.setPlaybackRate', { playbackRate: 1 });

  const steps = {
    'to a tab': () => tap(page, 'Ma ligne'),
    'to another': () => tap(page, 'Accueil'),
    'to a transfer': () => tap(page, 'Envoyer de l’argent'),
    back: () => swipeBack(page),
  };
  // The code of each page comes with the first visit.
  for (const step of Object.values(steps)) await step().then(() => setTimeout(1000));
  for (const [name, step] of Object.entries(steps)) {
    const sizes = await film(devTools, step);
    const full = Math.min(Number(sizes[0]), Number(sizes.at(-1)));
    expect([name, full > 0, sizes.filter((size) => size < full * EMPTY)]).toEqual([name, true, []]);
  }
});

/** How large each picture of the screen is, from before the step until it has ended. */
async function film(devTools: CDPSession, step: () => Promise<unknown>): Promise<number[]> {
  const sizes: number[] = [];
  const note = ({ data, sessionId }: { data: string; sessionId: number }) => {
    sizes.push(data.length);
    void devTools.send('Page.screencastFrameAck', { sessionId }).catch(() => {});
  };
  devTools.on('Page.screencastFrame', note);
  await devTools.send('Page.startScreencast', { format: 'jpeg', quality: 50, maxWidth: 390 });
  await setTimeout(200);
  await step();
  await setTimeout(1000);
  await devTools.send('Page.stopScreencast');
  devTools.off('Page.screencastFrame', note);
  return sizes;
}
