import { expect, test } from 'vitest';
import { sees, tap } from './support/fingers';
import { takePhone } from './support/takePhone';

test('customers see their points, hide them, and are told when there are none to show', async () => {
  const { page, sandbox } = await takePhone({ as: 71000001 });
  let loads = 0;
  page.on('request', (request) => {
    if (request.url().endsWith('/loyalty/points')) loads++;
  });
  const card = page.getByRole('button', { name: 'Points de fidélité' });
  await sees(page, '12 500 points');
  loads = 0;
  await tap(page, 'Masquer mes points');
  expect(await card.innerText()).toContain('---');
  expect(loads).toBe(0);
  await tap(page, 'Afficher mes points');
  await sees(page, '12 500 points');
  expect(loads).toBe(1);

  sandbox.world.faults.set('/loyalty/points', { status: 500 });
  await page.reload();
  await card.getByText('Découvrir').waitFor();
  expect(await card.innerText()).toContain('---');
  await card.tap();
  await page.waitForURL('**/telco/corvane-loaylty');
  await sees(page, 'Réessayer');
  sandbox.world.faults.clear();
  await tap(page, 'Réessayer');
  await sees(page, '12 500 points');
});
