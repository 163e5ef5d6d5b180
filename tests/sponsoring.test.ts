/*
 * Plays a customer's visit to the invitation pages on a simulated phone, with a sandbox as back
 * end. Each test takes its own phone, sets faults in `sandbox.world` to make chosen calls stall,
 * fail or lose their answer, then checks what the page says. Where it matters what left the phone,
 * `sentTo` gathers the requests and has to be called before the tap that sends them.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { DEMO_PIN } from '../sandbox/world/customers';
import { spacedNumber } from '../src/core/values/spacedNumber';
import { sees, tap, typePin } from './support/fingers';
import { keptOnPhone } from './support/phoneMemory';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';

test('a customer invites friends, is told what became of each, and takes an invitation back', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/sponsoring/' });
  const invite = page.getByRole('button', { name: 'Inviter quelqu’un' });
  await sees(page, 'Acceptées');
  // Measured while the figures are there, for comparison with the reload below, where they are
  // held back.
  const place = await invite.boundingBox();
  // When the figures above it arrive, it stays under the thumb.
  sandbox.world.faults.set('/sponsoring/stats', 'stall');
  await page.reload();
  // Half a button is the most it may shift: at a height of 48, a move of 23 passes and one of 24
  // fails.
  await expect
    .poll(async () => Math.abs((await invite.boundingBox())!.y - place!.y))
    .toBeLessThan(place!.height / 2);
  sandbox.world.faults.clear();
  await invite.tap();
  const confirm = page.getByRole('dialog').getByRole('button', { name: 'Continuer' });
  // Until a kind of friend is chosen, there is no going on.
  await expect.poll(() => confirm.isDisabled()).toBe(true);
  await page.getByRole('radio', { name: 'Un nouveau client' }).check();
  await confirm.tap();

  await choose(page, NALEDI);
  await sees(page, 'C’est votre propre numéro');
  // The second one is a customer already.
  for (const number of ['+267 75 11 22 33', '71 00 00 02']) {
    await choose(page, number);
    // The page shows numbers without the country code, so "+267 75 11 22 33" is looked for as "75
    // 11 22 33".
    await sees(page, number.replace('+267 ', ''));
  }
  // What is only typed counts as well.
  await page.getByLabel('Numéro ou nom').fill('75 11 22 44');
  const sent = sentTo(page);
  await tap(page, 'Confirmer');
  await sees(page, 'Certaines invitations sont parties');
  await tap(page, 'Voir les détails');
  const details = page.getByRole('dialog').getByRole('listitem');
  // The outcomes stand in the order in which the numbers were chosen, the typed one last.
  await expect
    .poll(() => details.allInnerTexts())
    .toEqual([
      expect.stringContaining('Invitation envoyée'),
      expect.stringContaining('déjà cliente'),
      expect.stringContaining('Invitation envoyée'),
    ]);
  await tap(page.getByRole('dialog'), 'Fermer');
  // Sorted, because the order in which the requests leave doesn't matter here. Own number, spaces
  // and country code must all be gone.
  expect(sent.map(({ child }) => child).sort()).toEqual(['71000002', '75112233', '75112244']);

  // The anchors keep a count such as 15 from passing for 5.
  await tap(page, /^5\s*En attente$/);
  await sees(page, '75 11 22 44');
  const [invitation] = sandbox.world.sponsorships;
  const person = spacedNumber(invitation!.child);
  // The id in the path limits the refusal to this one invitation; its message has to turn up
  // behind the app's own sentence.
  sandbox.world.faults.set(`/sponsoring/${invitation!.id}`, {
    status: 400,
    message: 'Pas maintenant, merci.',
  });
  await tap(page, `Annuler l’invitation de ${person}`);
  await sees(page, 'L’invitation n’a pas été annulée. Pas maintenant, merci.');
  sandbox.world.faults.clear();
  await tap(page, `Annuler l’invitation de ${person}`);
  await sees(page, 'Invitation annulée');
  await page.getByText(person).waitFor({ state: 'detached' });
  // Compares by identity, so the very object picked above must have left the world, not just the
  // page.
  expect(sandbox.world.sponsorships).not.toContain(invitation);
  await page.goBack();
  // One less than the 5 before: the count must be renewed on the way back.
  await tap(page, /^4\s*En attente$/);
});

test('no more friends are invited than the operator allows, and after a lost answer none of them twice', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/sponsoring/invite' });
  // How many are allowed may come later than fingers choose them.
  await expect
    .poll(async () => JSON.stringify(await keptOnPhone(page, 'NERIO_CONFIGS')))
    .toContain('SPONSORSHIP_BOUNDS');
  // The first one is a customer already.
  for (const number of ['71 00 00 02', '75 11 22 31', '75 11 22 32', '75 11 22 33', '75 11 22 34'])
    await choose(page, number);
  // A sixth after five. The customer already known counts towards the limit too, since nobody has
  // told the app yet.
  await choose(page, '75 11 22 35');
  await sees(page, '5 personnes au plus à la fois');
  const sent = sentTo(page);
  // One lost answer for each of the five invitations. The back end has acted by then, as the
  // invitation found below shows.
  sandbox.world.faults.set('/sponsoring', [
    'drop-after',
    'drop-after',
    'drop-after',
    'drop-after',
    'drop-after',
  ]);
  await tap(page, 'Confirmer');
  await sees(page, 'Nous ne savons pas si toutes les invitations sont parties');
  await tap(page.getByRole('dialog'), 'Fermer');
  // A silent second try would make this more than five.
  expect(sent).toHaveLength(5);
  // Closing the details must not open a way to send the same five again.
  await expect.poll(() => page.getByRole('button', { name: 'Confirmer' }).isDisabled()).toBe(true);

  await page.goto('/sponsoring/details?state=OPENED');
  const [invitation] = sandbox.world.sponsorships.filter(({ child }) => child === '75112231');
  // The cancellation is carried out before the 504 goes out, so the app has to find out that it
  // worked instead of reporting a failure.
  sandbox.world.faults.set(`/sponsoring/${invitation!.id}`, { status: 504, message: 'Timeout', after: true });
  await tap(page, 'Annuler l’invitation de 75 11 22 31');
  await sees(page, 'Invitation annulée');
  await page.getByText('75 11 22 31').waitFor({ state: 'detached' });
});

test('rewards are paid out once the PIN is right', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '/sponsoring/' });
  const sent = sentTo(page);
  await tap(page, 'Encaisser mes gains');
  await sees(page, 'Encaisser vos gains sur Corvane Money ?');
  await tap(page, 'Continuer');
  await typePin(page, '1111');
  await sees(page, 'Code secret incorrect');
  // A wrong PIN must be caught before the payout is asked for.
  expect(sent).toEqual([]);
  await typePin(page, DEMO_PIN);
  await sees(page, 'Vos gains sont sur votre compte');
  await tap(page, 'Fermer');
  // Exactly one payout, with an empty body: neither the PIN nor an amount travels with it.
  expect(sent).toEqual([{}]);
  await expect.poll(() => page.getByRole('button', { name: 'Encaisser mes gains' }).isDisabled()).toBe(true);
});

async function choose(page: Page, number: string): Promise<void> {
  await page.getByLabel('Numéro ou nom').fill(number);
  // Tapping fails if the region holds more than one button, so a number can't be mixed up with
  // another suggestion.
  await page.getByRole('region', { name: 'Ce numéro' }).getByRole('button').tap();
}

/** What goes to the back end's sponsoring calls from now on. */
function sentTo(page: Page): { child?: string }[] {
  // Handed back empty and filled as requests leave, so callers wait for a visible result before
  // they read it.
  const sent: { child?: string }[] = [];
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().includes('/api/sponsoring'))
      sent.push(request.postDataJSON());
  });
  return sent;
}
