import { expect, test } from 'vitest';
import { isInSight, sees, tap } from './support/fingers';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';
const GABORONE = { latitude: -24.6545, longitude: 25.9086 };

test('the nearest agencies come first, and a tap shows the way', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '/agencies/', position: GABORONE });
  const tiles = page.locator('main li');
  await tiles.first().getByText('0,4 km').waitFor();
  await expect.poll(() => tiles.last().innerText()).toContain('Maun');

  const riverWalk = tiles.filter({ hasText: 'Corvane River Walk' });
  await riverWalk.getByRole('button').tap();
  await riverWalk.getByText('5,4 km (12 min)').waitFor();
  await expect.poll(() => page.locator('path[stroke="#2196f3"]').getAttribute('d')).toMatch(/^M.+L/);

  // A way that can't be had takes nothing away.
  sandbox.world.faults.set('/maps/api/directions/json', 'drop-before');
  await tiles.first().getByRole('button').tap();
  await sees(page, 'Nous n’avons pas trouvé le chemin');
  await tap(page, 'OK');
  await riverWalk.getByText('12 min').waitFor();
  sandbox.world.faults.clear();
  await page.getByRole('button', { name: 'Corvane Main Mall', exact: true }).tap();
  await tiles.first().getByText('min)').waitFor();

  // Whoever has gone on since is led from there.
  const riverside = { latitude: -24.6752, longitude: 25.9352 };
  await page.evaluate(`
    navigator.geolocation.getCurrentPosition = (tell) => tell({ coords: ${JSON.stringify(riverside)} })`);
  await riverWalk.getByRole('button').tap();
  await riverWalk.getByText('1,0 km').waitFor();
});

test('the list works without a map, and by name without a position', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, position: GABORONE, path: '' });
  sandbox.world.faults.set('/agencies', { status: 500 });
  await page.route('**/tiles/**', (route) => route.abort());
  await page.route('**/DrawnMap-*.js', (route) => route.abort());
  await page.goto('/agencies/');
  await sees(page, 'Nous ne pouvons pas afficher les agences');
  sandbox.world.faults.clear();
  await tap(page, 'Réessayer');
  await sees(page, 'Corvane Main Mall');
  await sees(page, 'La carte ne peut pas s’afficher');

  await page.context().clearPermissions();
  await page.reload();
  await sees(page, 'Corvane Airport Junction');
  const first = page.locator('main li').first();
  await expect.poll(() => first.innerText()).not.toContain('km');

  // The browser's question stays open for a while. The phone's time runs out, but not that of the tap.
  await page.addInitScript(`
    navigator.geolocation.getCurrentPosition = (tell, fail) => {
      window.runOut ??= () => fail({ code: 3, TIMEOUT: 3 });
      window.answer = () => tell({ coords: ${JSON.stringify(GABORONE)} });
    };`);
  await page.reload();
  await sees(page, 'Corvane Airport Junction');
  await expect.poll(() => first.innerText()).not.toContain('km');
  const riverWalk = page.locator('main li', { hasText: 'Corvane River Walk' });
  await riverWalk.getByRole('button').tap();
  await page.evaluate('runOut()');
  await page.evaluate('answer()');
  await first.getByText('0,4 km').waitFor();
  await riverWalk.getByText('5,4 km (12 min)').waitFor();
});

test('whoever keeps their position private is told once what it takes, and led as soon as they allow it', async () => {
  const { page } = await takePhone({ as: NALEDI, path: '/agencies/' });
  const francistown = page.locator('main li', { hasText: 'Corvane Francistown' });
  const tapAgency = () => francistown.getByRole('button').tap();
  await tapAgency();
  await sees(page, 'Nous ne trouvons pas votre position.');
  await tap(page, 'OK');
  await tapAgency();
  await page.waitForTimeout(300);
  expect(await page.getByRole('dialog').count()).toBe(0);
  await page.context().grantPermissions(['geolocation']);
  await page.context().setGeolocation(GABORONE);
  await tapAgency();
  // Now it stands behind all that are nearer.
  await francistown.getByText(/km \(/).waitFor();
  await expect.poll(() => isInSight(francistown)).toBe(true);
});
